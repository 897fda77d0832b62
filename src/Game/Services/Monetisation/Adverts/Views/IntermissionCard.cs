using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Windows;

namespace Embermoor.Services.Monetisation.Adverts.Views;

/// <summary>The replacement for a full-screen advert: a tip with a countdown ring.</summary>
public sealed class IntermissionCard : FramedPopUp, IUpdate
{
    [Content(Required = true)] private Image _ring = null!;
    [Content(Required = true)] private Label _secondsLeft = null!;
    [Content(Required = true)] private SceneObject _rewardNote = null!;
    [Content(Required = true)] private SceneObject _plainNote = null!;
    [Content] private float _seconds = 5;

    private double _startedAt;
    private int _shownSeconds;
    private bool _isRewarded = true;

    private double Elapsed => Clock.Real.Seconds - _startedAt;

    /// <summary>Shows the card. It is kept when scenes change, so that loading a scene can't close it without an answer.</summary>
    /// <param name="onEnded">Gets true if the countdown has ended, false if the player closed the card before.</param>
    public static void Open(bool isRewarded, Action<bool> onEnded)
    {
        var card = Content.Load<IntermissionCard>(nameof(IntermissionCard))!.Spawn();
        card.Object.KeepAcrossScenes();
        card._isRewarded = isRewarded;
        card.Hidden += () =>
        {
            card.Object.Destroy();
            onEnded(card.Elapsed >= card._seconds);
        };
        card.ShowRequest();
    }

    public void Update()
    {
        ShowTime();
        if (Elapsed < _seconds)
            return;

        if (_isRewarded)
            AudioController.Instance.PlaySound(UISounds.NpcAcept);

        HideRequest();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _startedAt = Clock.Real.Seconds;
    }

    protected override void Refresh()
    {
        (_rewardNote.Active, _plainNote.Active) = (_isRewarded, !_isRewarded);
        ShowTime();
    }

    private void ShowTime()
    {
        _ring.Fill = (float)Math.Min(1, Elapsed / _seconds);
        var left = (int)Math.Ceiling(_seconds - Elapsed);
        if (left != _shownSeconds)
            _secondsLeft.Text = $"{_shownSeconds = left}";
    }
}
