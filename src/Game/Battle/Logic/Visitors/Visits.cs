using Embermoor.Battle.Logic.LuckyWheel;

namespace Embermoor.Battle.Logic.Visitors;

public enum NpcType { FortuneTeller, Angel, Demon, Engineer }

/// <summary>A visitor who is to appear, and the number of his visit.</summary>
public record NpcAppearData(int Stage, NpcType NpcType);

public sealed record FortuneTellerAppearData(int Stage, LuckyWheelType WheelType) : NpcAppearData(Stage, NpcType.FortuneTeller);

/// <summary>Numbers the visits. Each visitor comes once to each chapter, and each visit is a "stage" of the run, counted from 1.</summary>
public static class Visits
{
    /// <summary>Stands for a visit that a cheat has added. Nothing is saved about it.</summary>
    public const int NoStage = 0;

    private static readonly NpcType[] Order = [NpcType.Angel, NpcType.Demon, NpcType.Engineer, NpcType.FortuneTeller];

    public static int StageOf(int chapter, NpcType type) => Order.Length * (chapter - 1) + Array.IndexOf(Order, type) + 1;
    public static int ChapterOf(int stage) => (stage - 1) / Order.Length + 1;
    public static NpcType VisitorOf(int stage) => Order[(stage - 1) % Order.Length];
}
