using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>On an effect's picture: colours the whole figure of whoever bears it, since small flames are lost in a crowd.</summary>
public sealed class StatusColour : Component
{
    [Content] private Colour _colour = Colour.Clear;

    private CharacterController? _bearer;

    public void Show()
    {
        _bearer = GetInParents<CharacterController>();
        Paint(_colour);
    }

    /// <summary>Another effect on the same figure may still have something to show.</summary>
    protected override void OnDisabled()
    {
        if (_bearer.Exists())
            Paint(_bearer.GetInChildren<StatusColour>()?._colour ?? Colour.Clear);
        _bearer = null;
    }

    /// <summary>Fainter on the hero, whom players find by his colours, and on a boss, who bears it for the whole fight.</summary>
    private void Paint(Colour colour)
    {
        var isFaint = _bearer is PlayerController or EnemyController { EnemySetting.IsBoss: true };
        if (_bearer?.CharacterFx?.Look is { } look)
            look.Glaze = isFaint ? colour.WithAlpha(colour.A * 0.4f) : colour;
    }
}
