using Embermoor.Battle.World.Hero.Abilities;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Battle.UI.Hud;

/// <summary>
/// Starts the hero's ultimate ability, which is followed by a cooldown. Both run on real time, so a pause doesn't stop them.
/// </summary>
public sealed class UltimateButtonController : Component
{
    [Content(Required = true)] private Button _ultimateButton = null!;
    [Content(Required = true)] private UltimateCooldown _ultimateCooldown = null!;
    [Content(Required = true)] private UltimateAbility _ultimateAbility = null!;

    /// <summary>Seconds that the ultimate lasts. The cooldown of <see cref="_cooldown"/> seconds follows.</summary>
    [Content] private int _ultimateDuration = 10;
    [Content] private int _cooldown = 20;

    public async Task StartUltimate()
    {
        _ultimateButton.Interactable = false;
        try
        {
            _ultimateCooldown.Show(TimeSpan.FromSeconds(_ultimateDuration + _cooldown));
            await RunAbilityAsync();
            await Frame.Delay(_cooldown, Clock.Real, UntilDestroyed);
        }
        finally
        {
            _ultimateButton.Interactable = true;
        }
    }

    protected override void OnStarted()
    {
        _ultimateAbility.Init();
        _ultimateButton.Get<Tooltip>()?.Arguments =
            [100 * _ultimateAbility.HealthBonus, 100 * _ultimateAbility.DamageBonus, _ultimateDuration];
        _ultimateButton.OnClick += () => StartUltimate().Forget(this);
    }

    /// <summary>Runs the ability for its duration. Also ends it when the button is destroyed with its scene.</summary>
    private async Task RunAbilityAsync()
    {
        try
        {
            _ultimateAbility.StartAbility();
            await Frame.Delay(_ultimateDuration, Clock.Real, UntilDestroyed);
        }
        finally
        {
            _ultimateAbility.StopAbility();
        }
    }
}
