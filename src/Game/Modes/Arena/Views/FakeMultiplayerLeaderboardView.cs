using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Arena.Views;

/// <summary>The best rivals and, below a line, the player between his neighbours.</summary>
public sealed class FakeMultiplayerLeaderboardView : Component
{
    /// <summary>
    /// The line between the best rivals and the player's neighbours. Its place among the rows decides how many of them are above it.
    /// </summary>
    [Content(Required = true)] private SceneObject _separator = null!;
    [Content(Required = true)] private List<LeaderboardSectionView> _leaderboardSectionViews = null!;
    [Content(Required = true)] private LocalizationText _playerPlace = null!;

    protected override void OnEnabled()
    {
        GameCore.Instance.FakeLeaderboardManager.TryUpdateLeaderboard();
        UpdateLeaderboardSectionViews();
    }

    private void UpdateLeaderboardSectionViews()
    {
        var (rivals, rating) = (GameCore.Instance.FakeLeaderboardManager, GameCore.Instance.FakeMultiplayerManager.PlayerRating);
        var board = rivals.GetLeaderboard(rating);
        var shown = board.GetVisibleIndices(_leaderboardSectionViews.Count, _separator.SiblingIndex).ToList();
        foreach (var (row, view) in _leaderboardSectionViews.Index())
        {
            view.Object.Active = row < shown.Count;
            if (row >= shown.Count)
                continue;

            var (position, isPlayer) = (board.Positions[shown[row]], shown[row] == board.PlayerIndex);
            var nickname = rivals.GetNicknameByHash(position.NicknameHash);
            view.UpdateView(shown[row] + 1, isPlayer ? Translations.Get(nickname) : nickname, position.Rating, isPlayer);
        }

        _separator.Active = board.PlayerIndex >= _leaderboardSectionViews.Count;
        _playerPlace.SetLocalizationArgs(board.PlayerIndex + 1, board.Positions.Count);
        GameCore.Instance.EventManager.PushEvent(new ArenaLeaderboardStatusEvent(rating, board.PlayerIndex));
    }
}
