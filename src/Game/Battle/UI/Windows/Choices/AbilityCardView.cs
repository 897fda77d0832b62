using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>An ability on a card, with what it does and how much of it the hero has. Its colour tells what kind of ability it is.</summary>
public sealed class AbilityCardView : SelectAbilityView, IPointerEnter, IPointerExit
{
    private const double AppearSeconds = 0.2, LeaveSeconds = 0.16, HoverSeconds = 0.12;
    private static readonly Colour Held = Colour.White, Open = Colour.FromBits(0x7A7296FF);

    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Image _card = null!;
    [Content(Required = true)] private Image _medallion = null!;
    [Content(Required = true)] private Group _group = null!;
    [Content(Required = true)] private List<Image> _stars = [];

    public void SetDetails(AbilityData ability, int heldCount, LocalizationManager localization)
    {
        _description.Text = localization.GetAbilityInfo(ability);
        var colour = ColourOf(ability.EffectsData.Count > 0 ? ability.EffectsData[0].Kind : default);
        (_card.Piece, _medallion.Piece) = ("Card." + colour, "Medallion." + colour);

        var hasStars = heldCount > 0 && ability.StackCount > 0;
        _amount.Enabled = !hasStars;
        _amount.Text = heldCount == 0
            ? localization.GetTranslation(LocalizationKeys.Battle.NewAbility)
            : localization.GetTranslation(LocalizationKeys.Battle.HeldAbility, heldCount);
        for (var i = 0; i < _stars.Count; i++)
        {
            _stars[i].Object.Active = hasStars && i < ability.StackCount;
            (_stars[i].Colour, _stars[i].Grey) = i < heldCount ? (Held, false) : (Open, true);
        }
    }

    /// <param name="delay">Seconds before the card appears, so that cards come one after another.</param>
    public void Appear(double delay)
    {
        _group.Alpha = 0;
        _group.FadeTo(1, AppearSeconds).Delay(delay);
        Transform.ScaleTo(1, AppearSeconds).From(0.92f).Delay(delay).Ease(Ease.BackOut);
    }

    public void OnPointerEnter(PointerEvent pointer) => Transform.ScaleTo(1.05f, HoverSeconds);
    public void OnPointerExit(PointerEvent pointer) => Transform.ScaleTo(1, HoverSeconds);

    public void Leave(bool isChosen)
    {
        _group.FadeTo(0, LeaveSeconds).Delay(isChosen ? LeaveSeconds : 0);
        Transform.ScaleTo(isChosen ? 1.08f : 0.92f, LeaveSeconds).Ease(Ease.QuadOut);
    }

    /// <summary>
    /// The name of the card's colour: gold for strength, blue for changes to shots, violet for status effects, green for everything else.
    /// </summary>
    private static string ColourOf(EffectKind kind) => kind switch
    {
        EffectKind.AddDamage or EffectKind.Damage or EffectKind.AddAttackSpeed or EffectKind.CritMaster or EffectKind.Headshot
            or EffectKind.HeadshotAtDeath or EffectKind.Rage => "Legendary",
        EffectKind.FrontArrow or EffectKind.Multishot or EffectKind.DiagonalArrows or EffectKind.SideArrows or EffectKind.RearArrow
            or EffectKind.Ricochet or EffectKind.BouncyWall
                or EffectKind.PiercingShot or EffectKind.ShotgunShot or EffectKind.DamageOnReturn => "Rare",
        EffectKind.Activator or EffectKind.WeaponEffectActivator or EffectKind.InstantEffectActivator => "Epic",
        _ => "Fine",
    };
}
