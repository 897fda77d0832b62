using Embermoor.Core.Startup;

namespace Embermoor.Modes.Arena;

/// <summary>The rivals on the leaderboard. Nobody plays them: their ratings drift by chance as time passes.</summary>
public sealed class FakeLeaderboardManager(
    IStateProvider state, ILog log, EventManager eventManager, MultiplayerDataContainer definitions, TimeTool time, RandomSource random)
    : StateManager<FakeLeaderboardState>(state, log, eventManager), IWaiting
{
    private const string UnknownNickname = "UndefinedPlayer";

    public FakeMultiplayerCommonData FakeMultiplayerCommonData => definitions.CommonData;
    public IReadOnlyList<FakeLeaderboardData> FakeLeaderboardPlayers => definitions.FakeLeaderboardPlayers;
    public string PlayerNickname => FakeMultiplayerCommonData.PlayerNickname;

    /// <summary>
    /// Changes the rivals' ratings by chance if enough time has passed since the last change. The <see cref="FakeLeaderboardUpdateData"/>
    /// say how much; after a long absence, only the one with the most changes counts.
    /// </summary>
    public void TryUpdateLeaderboard()
    {
        var now = time.GetTimestamp();
        var steps = definitions.FakeLeaderboardUpdateData
            .Where(row => Timestamp.FromSeconds(row.SecondsAfterUpdate) <= now - _state.LastUpdateLeaderboardTime)
            .Select(row => row.UpdateCount).DefaultIfEmpty().Max();
        if (steps <= 0)
            return;

        foreach (var position in _state.LeaderboardPositions)
            Drift(position, steps);

        _state.LastUpdateLeaderboardTime = now;
        Save();
    }

    public List<LeaderboardPosition> GetDescendingSortedPositions() =>
        [.. _state.LeaderboardPositions.OrderByDescending(position => position.Rating)];

    /// <summary>The leaderboard with the player on it, above the rivals who have the same rating.</summary>
    public Leaderboard GetLeaderboard(int playerRating)
    {
        var positions = GetDescendingSortedPositions();
        var place = positions.Count(position => position.Rating > playerRating);
        positions.Insert(place, new LeaderboardPosition { NicknameHash = Hash(PlayerNickname), Rating = playerRating });
        return new Leaderboard(positions, place);
    }

    public string GetNicknameByHash(int hash)
    {
        var names = FakeLeaderboardPlayers.Select(rival => rival.Nickname).Append(PlayerNickname);
        if (names.FirstOrDefault(name => Hash(name) == hash) is { } nickname)
            return nickname;

        Debug.LogError($"GetNicknameByHash could not find the player nickname with hash: {hash}");
        return UnknownNickname;
    }

    public string GetRandomNickname() => FakeLeaderboardPlayers[random.Next(FakeLeaderboardPlayers.Count)].Nickname;

    public void LimitWaits()
    {
        _state.LastUpdateLeaderboardTime = time.Limit(_state.LastUpdateLeaderboardTime);
        MarkStateChanged();
    }

    protected override void CreateNewState() => _state = new FakeLeaderboardState
    {
        LeaderboardPositions = [.. FakeLeaderboardPlayers.Select(rival =>
            new LeaderboardPosition { NicknameHash = Hash(rival.Nickname), Rating = rival.BaseRating, WinRate = rival.WinRate })],
        LastUpdateLeaderboardTime = time.GetTimestamp(),
    };

    /// <summary>Takes the win rates from the definitions, since those in older saves were too high for some rivals.</summary>
    protected override void OnStateLoaded()
    {
        foreach (var rival in FakeLeaderboardPlayers)
            _state.LeaderboardPositions.Find(position => position.NicknameHash == Hash(rival.Nickname))?.WinRate = rival.WinRate;
    }

    private static int Hash(string nickname) => HashHelper.ComputeClassicHash(nickname);

    private void Drift(LeaderboardPosition position, int steps)
    {
        var step = FakeMultiplayerCommonData.RoundWinRating;
        for (var i = 0; i < steps; i++)
            position.Rating = Math.Max(0, position.Rating + (random.NextSingle() < position.WinRate ? step : -step));
    }
}

public sealed class FakeLeaderboardState : TrackingState
{
    public List<LeaderboardPosition> LeaderboardPositions { get; set; } = [];
    public Timestamp LastUpdateLeaderboardTime { get; set; }
}

public sealed class LeaderboardPosition
{
    public int NicknameHash { get; set; }
    public int Rating { get; set; }
    public float WinRate { get; set; }
}
