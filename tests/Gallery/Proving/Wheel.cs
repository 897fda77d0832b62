using System.Numerics;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>Press it, drag to one of the choices that come out, and let go.</summary>
public sealed class Wheel : Component, IPointerDown, IPointerUp
{
    [Content] private List<WheelChoice> _choices = [];
    [Content(Required = true)] private Template _blast = null!;

    public WheelChoice? Chosen { get; set; }

    public void OnPointerDown(PointerEvent pointer)
    {
        Chosen = null;
        foreach (var choice in _choices)
            choice.Show(true);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        foreach (var choice in _choices)
            choice.Show(false);
        var field = Scenes.Find<Field>()!;
        switch (Chosen?.Name)
        {
            case "Storm":
                field.Hero.ShootAround(36);
                break;
            case "Heal":
                field.Hero.Heal();
                break;
            case "Blast":
                Blast(field);
                break;
        }
    }

    private void Blast(Field field)
    {
        var centre = field.Hero.Transform.Position;
        field.Show(_blast, centre, Quaternion.Identity);
        foreach (var walker in field.Walkers)
            if (Vector3.DistanceSquared(walker.Transform.Position, centre) < 30)
            {
                walker.Get<Body>()!.AddExplosionImpulse(centre, 14, 6);
                walker.Hit(45, true);
            }
    }
}

/// <summary>Lies in its place while the wheel is closed, and comes out when it opens.</summary>
public sealed class WheelChoice : Component, IPointerEnter, IPointerExit
{
    private Vector2 _open;

    public void Show(bool isOpen)
    {
        Object.Active = true;
        Rectangle.SlideTo(isOpen ? _open : _open * 0.3f, 0.15).Ease(isOpen ? Ease.BackOut : Ease.QuadIn);
        Rectangle.ScaleTo(isOpen ? 1 : 0.01f, 0.15).OnEnd(() => Object.Active = isOpen);
    }

    public void OnPointerEnter(PointerEvent pointer) => Choose(true);
    public void OnPointerExit(PointerEvent pointer) => Choose(false);

    protected override void OnCreated() => _open = Rectangle.AnchoredPosition;

    private void Choose(bool isOver)
    {
        var wheel = GetInParents<Wheel>()!;
        wheel.Chosen = isOver ? this : wheel.Chosen == this ? null : wheel.Chosen;
        GetInChildren<Image>()!.State = isOver ? PieceState.Chosen : PieceState.Normal;
        Rectangle.ScaleTo(isOver ? 1.15f : 1, 0.1);
    }
}
