using System.Numerics;

namespace Embermoor.Battle.World.Stage;

/// <summary>A cell of the battle map.</summary>
public readonly record struct Cell(int X, int Y);

/// <summary>Converts between positions in the world and cells of the battle map. Cells are 1 wide and 1.2 deep.</summary>
public static class PositionConverter
{
    public const float Scale = 1.2f;
    public static readonly Vector3 Offset = new(-5, 0, -10.5f);

    public static Vector3 Int2PosToVector3(Cell position) => new(Offset.X + position.X, Offset.Y, (Offset.Z + position.Y) * Scale);

    public static Cell Vector3ToInt2(Vector3 position) =>
        new((int)MathF.Round(position.X - Offset.X), (int)MathF.Round(position.Z / Scale - Offset.Z));
}
