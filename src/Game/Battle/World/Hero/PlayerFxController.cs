using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero;

/// <summary>Plays the hero's effects: level-ups, heals, revivals, dust, and the flash when he is hit.</summary>
public sealed class PlayerFxController : CharacterFxController
{
    /// <summary>What his own blasts light up is white.</summary>
    private static readonly Colour Hurt = new(1, 0.05f, 0.1f, 0.6f);

    [Content(Required = true)] private Particles _levelUp = null!;
    [Content(Required = true)] private Particles _healEffect = null!;
    [Content] private Particles? _resurrectionEffect = null;
    [Content(Required = true)] private Particles _extraLifeEffect = null!;
    [Content] private Particles? _getCrystalEffect = null;
    [Content] private Particles? _stepsDustEffect = null;
    [Content] private SceneObject? _ultimateEffect = null;
    [Content] private float _highlightDelay = 0;
    [Content] private float _highlightDuration = 0.3f;

    private Tween? _highlight;

    /// <summary>Starts or stops the dust under the hero's feet.</summary>
    public void SetSteps(bool state)
    {
        if (state)
            _stepsDustEffect?.Play();
        else
            _stepsDustEffect?.Stop();
    }

    public override void OnDamageReceived(WeaponType weaponType)
    {
        base.OnDamageReceived(weaponType);
        if (Look == null)
            return;

        _highlight ??= Tweens.Change(() => Hurt, tint => Look.Tint = tint, Hurt.WithAlpha(0), _highlightDuration, this)
            .Delay(_highlightDelay).On(Clock.Game).Keep();
        _highlight.Restart();
        Look.Tint = Hurt;
    }

    public void StopEffects()
    {
        _levelUp.Stop();
        if (_getCrystalEffect == null)
            return;

        _getCrystalEffect.Stop();
        _getCrystalEffect.Object.Active = false;
    }

    public void ShowHeal() => Show(_healEffect);
    public void ShowExtraLife() => Show(_extraLifeEffect);

    public void ShowLevelUp()
    {
        Show(_levelUp);
        NotifyLevelUpFxFinished();
    }

    public void NotifyLevelUpFxFinished() => GameCore.Instance.EventManager.PushEvent<BattleLevelUpFxFinishedEvent>();

    /// <summary>Plays the effect of the hero's revival, and calls back when it is over.</summary>
    public void ShowResurrection(Action callBack)
    {
        if (_resurrectionEffect == null)
        {
            callBack();
            return;
        }

        Show(_resurrectionEffect);
        WaitAndInvokeAsync(_resurrectionEffect, callBack, UntilDestroyed).Forget(this);
    }

    public void ShowUltimateEffect() => SetUltimateEffect(true);
    public void HideUltimateEffect() => SetUltimateEffect(false);

    /// <summary>Restarts an effect. Effects play when their object is activated, and cost nothing before.</summary>
    private static void Show(Particles effect)
    {
        effect.Object.Active = false;
        effect.Object.Active = true;
    }

    private void SetUltimateEffect(bool state)
    {
        if (_ultimateEffect != null)
            _ultimateEffect.Active = state;
    }
}
