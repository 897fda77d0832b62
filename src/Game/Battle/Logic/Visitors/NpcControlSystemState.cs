namespace Embermoor.Battle.Logic.Visitors;

/// <summary>The saved visits, by their numbers in <see cref="Visits"/>. A visit that is earned but not answered stays open.</summary>
public sealed class NpcControlSystemState
{
    public string? NpcType { get; set; }
    public SortedSet<int> Earned { get; } = [];

    /// <summary>Numbers of the visits that are over: the player has taken or refused the offer.</summary>
    public SortedSet<int> Answered { get; } = [];

    /// <summary>Numbers of the fortune teller's visits in which the free wheel was turned, so that only the special one is left.</summary>
    public SortedSet<int> FreeWheelTurned { get; } = [];

    /// <summary>
    /// Numbers of the fortune teller's visits in which the advert for the special wheel was watched, and the wheel has not stopped yet.
    /// </summary>
    public SortedSet<int> SpecialWheelPaid { get; } = [];
}
