using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Pickups;

/// <summary>Places the names of items on the ground so that they cover neither each other nor an item's picture.</summary>
internal sealed class PickupNames
{
    /// <summary>Distance up the screen of the battle camera for one unit along z on the ground.</summary>
    private const float Slope = 0.86f;

    /// <summary>Scale of the items' pictures, and the height of a name and half the size of a picture on that scale.</summary>
    private const float UnitsPerMetre = 70, LineHeight = 30, HalfPicture = 34;

    /// <summary>Possible distances from the middle of a picture up to its name, the best one first.</summary>
    private static readonly float[] Heights = [-50, 50, -80, 80, -110, 110];

    private readonly List<Sign> _signs = [];

    /// <summary>Adds an item. Its name is placed by the next <see cref="Arrange"/>, when all items that fell together are known.</summary>
    public void Add(EquipmentLootController pickup, Vector3 landing)
    {
        _signs.RemoveAll(sign => sign.Pickup == pickup || !sign.Pickup.Exists() || sign.Pickup.IsCollected);
        _signs.Add(new Sign(pickup, new Vector2(landing.X, landing.Z * Slope) * UnitsPerMetre, pickup.NameWidth / 2));
    }

    public void Arrange()
    {
        foreach (var sign in _signs.Where(static sign => !sign.IsPlaced))
        {
            var free = Array.FindIndex(Heights, height => IsFree(sign, sign.Picture + new Vector2(0, height)));
            sign.Place(Heights[Math.Max(free, 0)]);
        }
    }

    private bool IsFree(Sign sign, Vector2 name) => !_signs.Exists(other => other != sign
        && (Covers(name - other.Picture, sign.HalfWidth + HalfPicture, LineHeight / 2 + HalfPicture)
            || other.IsPlaced && Covers(name - other.Name, sign.HalfWidth + other.HalfWidth, LineHeight)));

    private static bool Covers(Vector2 way, float width, float height) => MathF.Abs(way.X) < width && MathF.Abs(way.Y) < height;

    private sealed class Sign(EquipmentLootController pickup, Vector2 picture, float halfWidth)
    {
        public EquipmentLootController Pickup => pickup;
        public Vector2 Picture => picture;
        public float HalfWidth => halfWidth;
        public Vector2 Name { get; private set; }
        public bool IsPlaced { get; private set; }

        public void Place(float height)
        {
            (Name, IsPlaced) = (picture + new Vector2(0, height), true);
            pickup.PlaceName(height);
        }
    }
}
