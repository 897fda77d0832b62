using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

public enum UISounds
{
    ButtonClick, WindowShow, MetaScroll, FortuneTellerWheel, RessurectionTimer, ChapterSelect, OpenChest, TalentUpgrade, MergeItems,
    NpcStart, NpcAcept, FinalCount, ClickDrum, ClickTalents, ChestCubeOpening, ChestPyramidOpening, ButtonClose,
    DrinkPotion, ActiveSkill,
    PrizeShow, RarePrizeShow, GoldLand, CrystalLand, Defeat,
}

/// <summary>Plays the sounds of the interface. A sound without a recording is skipped.</summary>
public sealed class UIAudioController : Component
{
    [Content(Required = true)] private UISoundResources _resources = null!;
    [Content(Required = true)] private AudioSource _audioSource = null!;

    public void PlaySound(UISounds sound) => _audioSource.PlayOneShot(_resources.GetClip(sound));

    public void PlaySoundLoop(UISounds sound)
    {
        (_audioSource.Sound, _audioSource.Loops) = (_resources.GetClip(sound), true);
        _audioSource.Play();
    }

    public void StopSound()
    {
        _audioSource.Loops = false;
        _audioSource.Stop();
    }

    protected override void OnEnabled() => Pointer.ControlPressed += OnControlPressed;
    protected override void OnDisabled() => Pointer.ControlPressed -= OnControlPressed;

    private void OnControlPressed(Control control) => PlaySound(control.Get<ButtonSoundOnClick>()?.Sound ?? UISounds.ButtonClick);
}

public sealed class UISoundResources : Asset
{
    public List<SFX> Assets { get; set; } = [];

    public AudioAsset? GetClip(UISounds name) => Assets.Find(sound => sound.Name == name)?.Clip;
}

[Content]
public sealed class SFX
{
    public UISounds Name { get; set; }
    public AudioAsset? Clip { get; set; }
}
