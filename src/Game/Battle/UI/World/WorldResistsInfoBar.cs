using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.UI.World;

/// <summary>What an enemy resists, and what hurts it more, as a row of small pictures.</summary>
public sealed class WorldResistsInfoBar : Component
{
    [Content(Required = true)] private SceneObject _bossResistsContainer = null!;
    [Content(Required = true)] private SceneObject _defaultResistsContainer = null!;
    [Content(Required = true)] private Template _resistIconPrefab = null!;
    [Content(Required = true)] private ResistIconsSettings _iconsSettings = null!;

    private readonly List<Image> _icons = [];
    private SceneObject? _currentContainer;
    private BaseHealthCharacteristic? _target;

    public void SetResistsContainer(HealthBarType type)
    {
        var isBoss = type == HealthBarType.Boss;
        _defaultResistsContainer.Active = !isBoss;
        _bossResistsContainer.Active = isBoss;
        _currentContainer = isBoss ? _bossResistsContainer : _defaultResistsContainer;
    }

    /// <summary>Sets the enemy whose death hides the icons, instead of the previous one.</summary>
    public void InitializeCharacter(ICharacter character)
    {
        Unsubscribe();
        _target = character.BaseHealthCharacteristic;
        _target.Died += OnDied;
        _target.RiseFinished += OnRisen;
    }

    /// <summary>Shows an icon for each weakness, followed by one for each resistance.</summary>
    public void InitializeResists(IEnemyResistible character)
    {
        var count = 0;
        foreach (var name in character.ResistsParams.Weakness.Keys)
            Show(count++, _iconsSettings.GetSetting(name)?.WeaknessSprite);
        foreach (var name in character.ResistsParams.Resistance.Keys)
            Show(count++, _iconsSettings.GetSetting(name)?.ResistSprite);
        // Most enemies have none, and an empty row needs no turning.
        Get<FacingCamera>()!.Enabled = count > 0;
        for (; count < _icons.Count; count++)
            _icons[count].Object.Active = false;
    }

    public void Toggle(bool state)
    {
        if (_currentContainer != null)
            _currentContainer.Active = state;
    }

    public void ReturnToPool()
    {
        Unsubscribe();
        Get<AssetItem>()!.ReturnToPool();
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void Show(int number, VectorImage? sprite)
    {
        if (number == _icons.Count)
            _icons.Add(_resistIconPrefab.Spawn(_currentContainer).Get<Image>()!);

        var icon = _icons[number];
        icon.Object.SetParent(_currentContainer, keepWorldPlacement: false);
        icon.Picture = sprite;
        icon.Object.Active = sprite != null;
    }

    private void Unsubscribe()
    {
        if (_target == null)
            return;

        _target.Died -= OnDied;
        _target.RiseFinished -= OnRisen;
        _target = null;
    }

    private void OnDied(HitType type, HitInfo hit) => Toggle(false);
    private void OnRisen() => Toggle(true);
}
