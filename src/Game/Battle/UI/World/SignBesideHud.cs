using System.Numerics;
using Embermoor.Battle.UI.Hud;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Moves a sign in the world aside while the panels at the left edge of the HUD would cover it, so that it can be read.</summary>
public sealed class SignBesideHud : Component, ILateUpdate
{
    private const float Speed = 900;

    /// <summary>Half the size of the sign on the screen.</summary>
    [Content(Required = true)] private Vector2 _reach = default;

    /// <summary>How far the sign may move on the screen. Further away, nobody would know whose it is.</summary>
    [Content(Required = true)] private float _farthest = 0;

    private float _home, _aside;

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var middle = camera.ToScreen(Rectangle.ToWorld(new Vector3(Rectangle.LowerLeft + Rectangle.ShownSize / 2, 0)));
        middle.X -= _aside;
        var way = Math.Min(HudCover.Instance.GetPlaceBesidePanels(middle, _reach) - middle.X, _farthest);
        _aside += Math.Clamp(way - _aside, -Speed * Time.RealDelta, Speed * Time.RealDelta);
        Rectangle.AnchoredPosition = Rectangle.AnchoredPosition with { X = _home + _aside * Rectangle.Width / (2 * _reach.X) };
    }

    protected override void OnCreated() => _home = Rectangle.AnchoredPosition.X;
}
