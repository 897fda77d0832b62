using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.BattlePass.Views.Track;

/// <summary>
/// The scrolling track: all levels side by side, then the bonus reward. It scrolls to the first reward that can be taken.
/// </summary>
public sealed class BattlePassTrackView : Component, IUpdate
{
    [Content(Required = true)] private ScrollView _scroll = null!;
    [Content(Required = true)] private ListView _steps = null!;
    [Content(Required = true)] private Rectangle _reachedLine = null!;

    /// <summary>A button after the reached level, which offers to buy further levels.</summary>
    [Content(Required = true)] private Button _separator = null!;

    [Content(Required = true)] private BattlePassBonusView _bonusView = null!;
    [Content] private float _stepWidth = 162;

    private int? _scrollTarget;
    private bool _wasScrolled;

    public event Action<BattlePassRewardView>? RewardClicked;

    /// <summary>
    /// Raised by the buttons that sell levels, with the reached level and the highest one. The bonus reward's button passes bonus levels
    /// instead.
    /// </summary>
    public event Action<int, int>? LevelUpClick;

    public event Action? Scrolled;

    /// <summary>The last level that is in view on the scrolled track, counted from 0.</summary>
    public int LastVisibleStep =>
        Math.Clamp((int)((Rectangle.Width - _scroll.Content!.AnchoredPosition.X) / _stepWidth) - 1, 0, Math.Max(0, _steps.Count - 1));

    private static BattlePassProcessor Progress => GameCore.Instance.BattlePassManager.Processor;

    public void Show(BattlePassProcessor progress, BattlePassSeason season)
    {
        var count = Math.Max(season.FreeRewards.Count, season.PremiumRewards.Count);
        _steps.Fill(
            Enumerable.Range(0, count), (BattlePassRewardRowView step, int index) => step.Show(progress, season, index, OnRewardClicked));
        _bonusView.Show(progress, season, OnRewardClicked);

        var reached = Math.Min(progress.SeasonLevel + 1, count) * _stepWidth;
        _reachedLine.Size = _reachedLine.Size with { X = reached };
        _separator.Rectangle.AnchoredPosition = _separator.Rectangle.AnchoredPosition with { X = reached };
        _separator.Object.Active = progress.SeasonLevel + 1 < season.LevelsCount;

        // Keep a level or two before the target in view, so that the player sees where he comes from.
        _scrollTarget = FindFirstWaiting(progress) is { } waiting ? waiting - 1
            : progress.IsAdditionalRewardEnabled ? count
            : _wasScrolled ? null : progress.SeasonLevel - 2;
        Enabled = true;
    }

    public void ScrollTo(int step)
    {
        var target = step < _steps.Count ? _steps.ViewAt<BattlePassRewardRowView>(Math.Max(0, step)).Rectangle : _bonusView.Rectangle;
        _scroll.ScrollTo(target, atOnce: !_wasScrolled);
        _wasScrolled = true;
        Scrolled?.Invoke();
    }

    /// <summary>Scrolls a frame after <see cref="Show"/>, when the window has its size.</summary>
    public void Update()
    {
        if (_scrollTarget is { } step)
            ScrollTo(step);

        (_scrollTarget, Enabled) = (null, false);
    }

    protected override void OnCreated()
    {
        _scroll.OnScrolled += _ => Scrolled?.Invoke();
        _separator.OnClick += () => LevelUpClick?.Invoke(Progress.SeasonLevel + 1, Progress.ActiveSeason?.LevelsCount ?? 0);
        _bonusView.LevelUpClick += () =>
            LevelUpClick?.Invoke(Progress.SeasonAdditionalLevel, Progress.ActiveSeason?.AdditionalLevelsCount ?? 0);
    }

    private static int? FindFirstWaiting(BattlePassProcessor progress)
    {
        var free = progress.GetFirstNotTakenFreeRewardIndex();
        var premium = progress.IsPremiumSeason ? progress.GetFirstNotTakenPremiumRewardIndex() : -1;
        return new[] { free, premium }.Where(index => index >= 0).Min(index => (int?)index);
    }

    private void OnRewardClicked(BattlePassRewardView cell) => RewardClicked?.Invoke(cell);
}
