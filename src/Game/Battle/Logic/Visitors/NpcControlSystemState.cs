namespace Embermoor.Battle.Logic.Visitors;

/// <summary>The saved state of visits, as sets of stages. A visit that is earned but not answered stays open.</summary>
public sealed class NpcControlSystemState
{
    public string? NpcType { get; set; }
    public SortedSet<int> Earned { get; } = [];

    /// <summary>The stages whose visitor has got his answer: the offer was taken or refused.</summary>
    public SortedSet<int> Answered { get; } = [];

    /// <summary>The stages in which the fortune teller's free wheel was turned, so that only the special one is left.</summary>
    public SortedSet<int> FreeWheelTurned { get; } = [];

    /// <summary>The stages in which the advert for the special wheel was watched, and the wheel has not stopped yet.</summary>
    public SortedSet<int> SpecialWheelPaid { get; } = [];
}
