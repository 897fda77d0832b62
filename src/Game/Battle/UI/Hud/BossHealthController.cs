using System.Numerics;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>The name and health of a boss. A pale bar behind shows for a moment what he has lost.</summary>
public sealed class BossHealthController : Component
{
    private const float DamageDelay = 0.5f, DamageDuration = 5, ShowDelay = 0.3f, ShowDuration = 0.5f;

    [Content(Required = true)] private Slider _hpSlider = null!;
    [Content(Required = true)] private Slider _damageSlider = null!;
    [Content(Required = true)] private LocalizationText _name = null!;

    private BaseHealthCharacteristic? _enemy;
    private float _health;
    private Tween? _damage, _show;

    public void SetActive(bool isActive)
    {
        Object.Active = isActive;
        if (!isActive)
            Leave();
    }

    public void FollowToEnemy(BaseHealthCharacteristic enemy)
    {
        Leave();
        PlayShowAnimation();
        OnChangeMaxHp(enemy.MaxHealth);
        _hpSlider.Value = _damageSlider.Value = _health = enemy.Health;
        _enemy = enemy;
        _enemy.DamageReceived += OnDamageReceive;
        _enemy.Died += OnDied;
    }

    /// <param name="key">Empty for no name.</param>
    public void ShowName(string key)
    {
        _name.Object.Active = key.Length > 0;
        _name.ChangeLocalizationKey(key);
    }

    public void OnChangeMaxHp(float maxHp)
    {
        _damage?.Stop();
        _hpSlider.Maximum = _damageSlider.Maximum = maxHp;
        _hpSlider.Value = _damageSlider.Value = _health = maxHp;
    }

    public void OnChangeHp(float hp)
    {
        _hpSlider.Value = hp;
        var duration = (_damageSlider.Value - hp) / _damageSlider.Maximum * DamageDuration;
        if (_damage is { IsPlaying: true })
        {
            _damage.To(hp, duration);
            return;
        }

        _damage = _damageSlider.ValueTo(hp, duration).Delay(DamageDelay);
    }

    protected override void OnDestroyed() => Leave();

    private void OnDamageReceive(float damage, float realDamage, HitType type, HitInfo info) => OnChangeHp(_health -= realDamage);
    private void OnDied(HitType type, HitInfo info) => Leave();

    private void PlayShowAnimation()
    {
        _show?.Stop();
        Transform.LocalScale = new Vector3(0, 1, 1);
        _show = Transform.ScaleTo(Vector3.One, ShowDuration).Delay(ShowDelay).Ease(Ease.BackOut);
    }

    private void Leave()
    {
        if (_enemy == null)
            return;

        _enemy.DamageReceived -= OnDamageReceive;
        _enemy.Died -= OnDied;
        _enemy = null;
    }
}
