using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.LuckyWheel;

namespace Embermoor.Battle.Logic.Visitors;

public enum NpcType { FortuneTeller, Angel, Demon, Engineer }

/// <summary>Somebody shall appear in a stage.</summary>
public record NpcAppearData(int Stage, NpcType NpcType);

public sealed record FortuneTellerAppearData(int Stage, LuckyWheelType WheelType) : NpcAppearData(Stage, NpcType.FortuneTeller);

/// <summary>Knows who shall appear where in the run. Not saved.</summary>
public sealed class NpcControlSystem(LuckyWheelSystem luckyWheel, EngineerSystem engineer)
{
    private readonly List<NpcAppearData> _requests = [];

    public event Action<NpcAppearData>? OnNewRequestAdded;

    /// <summary>They stay until a later stage begins.</summary>
    public IEnumerable<NpcAppearData> TakeAllRequestsForStage(int stage) => _requests.Where(request => request.Stage == stage);

    public IEnumerable<T> TakeNpcRequestsForStage<T>(int stage) where T : NpcAppearData => TakeAllRequestsForStage(stage).OfType<T>();
    public IEnumerable<FortuneTellerAppearData> TakeFortuneTellers(int stage) => TakeNpcRequestsForStage<FortuneTellerAppearData>(stage);

    public void OnStageStarted(StageData stage)
    {
        ForgetBefore(stage);
        if (stage.StageType == StageType.Angel)
            Add(new NpcAppearData(stage.ID, NpcType.Angel));
        else if (stage.StageType == StageType.Start && luckyWheel.CanGenerateLuckyWheelFor(LuckyWheelType.Starting))
            Add(new FortuneTellerAppearData(stage.ID, LuckyWheelType.Starting));
    }

    public void OnStageEnded(StageData stage)
    {
        if (stage.StageType != StageType.Normal || !engineer.TryToOffer())
            return;

        Add(new NpcAppearData(stage.ID, NpcType.Engineer));
        engineer.OnOffered();
    }

    /// <summary>A boss has fallen. The engineer doesn't come for that.</summary>
    public void AddBossRequest(StageData stage, NpcType npcType)
    {
        ForgetBefore(stage);
        if (npcType == NpcType.FortuneTeller)
        {
            Add(new FortuneTellerAppearData(stage.ID, LuckyWheelType.Boss));
            Add(new FortuneTellerAppearData(stage.ID, LuckyWheelType.Special));
        }
        else if (npcType is NpcType.Angel or NpcType.Demon)
        {
            Add(new NpcAppearData(stage.ID, npcType));
        }
    }

    private void Add(NpcAppearData request)
    {
        _requests.Add(request);
        OnNewRequestAdded?.Invoke(request);
    }

    private void ForgetBefore(StageData stage) => _requests.RemoveAll(request => request.Stage < stage.ID);
}
