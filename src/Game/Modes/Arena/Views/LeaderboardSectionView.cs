using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Arena.Views;

/// <summary>One row of the leaderboard.</summary>
public sealed class LeaderboardSectionView : Component
{
    [Content(Required = true)] private Label _leaderboardPosition = null!;
    [Content(Required = true)] private Label _nickname = null!;
    [Content(Required = true)] private Label _ratingNumber = null!;
    [Content(Required = true)] private SceneObject _playerMark = null!;

    /// <summary>The medals for the first places, in order.</summary>
    [Content] private List<SceneObject> _medals = [];

    /// <param name="place">From 1.</param>
    public void UpdateView(int place, string nickname, int rating, bool isPlayer)
    {
        (_leaderboardPosition.Text, _nickname.Text, _ratingNumber.Text) = (Amounts.Format(place), nickname, Amounts.Format(rating));
        _playerMark.Active = isPlayer;
        foreach (var (index, medal) in _medals.Index())
            medal.Active = index + 1 == place;
    }
}
