using System.Numerics;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>Lies in a zone. Whoever runs into it gets it; after a while another one lies somewhere else.</summary>
public sealed class Treasure : Component, IZoneListener
{
    private const float Away = 13;

    [Content(Required = true)] private Template _sparkle = null!;

    public void OnZoneEnter(Collider other)
    {
        if (other.Object.GetInParents<Runner>() is not { } hero)
            return;
        Get<Collider>()!.Enabled = false;
        Transform.JumpTo(hero.Transform.Position + new Vector3(0, 1, 0), 1.5f, 0.3).OnEnd(() => Arrive(hero));
    }

    private void Arrive(Runner hero)
    {
        hero.Gems++;
        Scenes.Find<Field>()!.Show(_sparkle, Transform.Position, Quaternion.Identity);
        var way = VisualRandom.InUnitCircle() * Away;
        Transform.Position = (hero.Transform.Position + new Vector3(way.X, 0, way.Y)) with { Y = 0 };
        Get<Collider>()!.Enabled = true;
        Transform.ScaleTo(Transform.LocalScale, 0.3).From(Vector3.Zero).Ease(Ease.BackOut);
    }
}
