using Embermoor.Core.Texts;

namespace Embermoor.Battle.Actors.Enemies;

public partial class EnemyController
{
    private bool _isBossHpBarHeld;

    /// <summary>Shows the enemy's health at the top of the screen until <see cref="UnsetBossHpBar"/>.</summary>
    public void SetBossHpBar()
    {
        _isBossHpBarHeld = true;
        ShowBossHpBar(true);
    }

    /// <summary>Shows the enemy's health over its head again.</summary>
    public void UnsetBossHpBar()
    {
        _isBossHpBarHeld = false;
        ShowBossHpBar(false);
    }

    /// <summary>
    /// Shows a boss's health at the top of the screen when the hero comes near, and hides it when he leaves. A bar that
    /// <see cref="SetBossHpBar"/> has set stays.
    /// </summary>
    public void SetEncountered(bool isOn)
    {
        if (!_isBossHpBarHeld)
            ShowBossHpBar(isOn);
    }

    private void ShowBossHpBar(bool isOn)
    {
        if (isOn)
        {
            _infoPanel?.SetBossHpBar();
            var nameKey = _settings.IsBoss ? LocalizationKeys.Battle.BossName(AssetId) : "";
            _eventManager.PushEvent(new StartBossWaveEvent(BaseHealthCharacteristic, nameKey));
        }
        else
        {
            _infoPanel?.UnsetBossHpBar();
            _eventManager.PushEvent(new StopBossWaveEvent(BaseHealthCharacteristic));
        }
    }
}
