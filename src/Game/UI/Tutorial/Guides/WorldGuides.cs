using System.Numerics;
using Embermoor.Core;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Actions;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>Points at a place, and fades while the hero stands there.</summary>
public sealed class TutorialWorldArrow : Component, IZoneListener
{
    private const float PositionOffsetZ = 0.5f, MoveDuration = 1, FadeDuration = 0.5f;

    [Content(Required = true)] private WorldSprite _arrowRenderer = null!;

    private Tween? _fade;

    public void SetTutorialAction(ActionWorldArrow action)
    {
        (Transform.Position, Transform.Angles) = (action.Position, action.Rotation);
        var arrow = _arrowRenderer.Transform;
        arrow.LocalPosition = arrow.LocalPosition with { Z = -PositionOffsetZ };
        arrow.LocalMoveTo(arrow.LocalPosition with { Z = PositionOffsetZ }, MoveDuration).Ease(Ease.Linear).Loop(kind: LoopKind.PingPong);
    }

    public void OnZoneEnter(Collider other) => Fade(other, 0);
    public void OnZoneExit(Collider other) => Fade(other, 1);

    private void Fade(Collider other, float alpha)
    {
        if (other.Tag != Tags.Player)
            return;

        _fade?.Stop();
        _fade = _arrowRenderer.FadeTo(alpha, FadeDuration);
    }
}

/// <summary>A hint that stands in the world. It fades before it slides under the HUD or off the screen, and over the hero.</summary>
public sealed class TutorialWorldText : Component, ILateUpdate
{
    /// <summary>How near to the screen's edges its centre may come, and over what distance it fades there.</summary>
    private const float SideMargin = 150, TopMargin = 150, BottomMargin = 90, FadeDistance = 60;
    private const float AlphaOverHero = 0.3f;

    /// <summary>How near to the middle of the screen, where the hero is, its centre may come.</summary>
    private static readonly Vector2 HeroMargin = new(270, 60);

    [Content(Required = true)] private LocalizationText _textMesh = null!;
    [Content(Required = true)] private Group _group = null!;

    public void SetTutorialAction(ActionWorldText action)
    {
        (Transform.Position, Transform.Angles) = (action.Position, action.Rotation);
        _textMesh.ChangeLocalizationKey(action.Text);
    }

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var centre = camera.ToScreen(Transform.Position);
        var room = Vector2.Min(centre - new Vector2(SideMargin, BottomMargin), Screen.Size - centre - new Vector2(SideMargin, TopMargin));
        var fromHero = Vector2.Abs(centre - Screen.Size / 2) - HeroMargin;
        _group.Alpha = Math.Clamp(Math.Min(room.X, room.Y) / FadeDistance, 0, 1)
            * Math.Clamp(Math.Max(fromHero.X, fromHero.Y) / FadeDistance, AlphaOverHero, 1);
    }
}
