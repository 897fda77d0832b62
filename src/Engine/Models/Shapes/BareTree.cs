using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A leafless tree with forking branches and roots.</summary>
public sealed class BareTree : Shape
{
    public int Seed { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        var random = new Random(Seed);
        Grow(Vector3.Zero, Vector3.Normalize(new Vector3(0.12f, 1, 0.05f)), 0.3f, 1.15f, 3);
        for (var i = 0; i < 5; i++)
        {
            var (s, c) = MathF.SinCos(i * 1.3f);
            Branch(new Vector3(0, 0.14f, 0), new Vector3(s * 0.55f, -0.06f, c * 0.55f), 0.17f, 0.04f, 5);
        }

        void Grow(Vector3 from, Vector3 direction, float radius, float length, int forksLeft)
        {
            var to = from + direction * length;
            Branch(from, to, radius, radius * 0.62f, forksLeft > 2 ? 7 : 5);
            if (forksLeft == 0)
                return;

            for (var i = forksLeft > 2 ? 3 : 2; i > 0; i--)
            {
                var aside = new Vector3(random.NextSingle() * 2 - 1, random.NextSingle() * 0.7f, random.NextSingle() * 2 - 1);
                Grow(to, Vector3.Normalize(direction * 0.7f + aside * 0.85f), radius * 0.6f, length * 0.72f, forksLeft - 1);
            }
        }

        void Branch(Vector3 from, Vector3 to, float radius, float endRadius, int sides) => mesh.Add(
            new Tube { From = from, To = to, Radius = radius, EndRadius = endRadius, Sides = sides },
            value: 0.9f + 0.2f * random.NextSingle());
    }
}
