using System.Globalization;
using System.Text.RegularExpressions;
using Embermoor.Engine;

namespace Engine.Tests.Drawing;

/// <summary>What some graphics drivers accept and others don't.</summary>
public sealed partial class ShaderTests
{
    [Fact]
    public void No_smoothstep_runs_backwards()
    {
        var assembly = typeof(ShaderProgram).Assembly;
        var steps = assembly.GetManifestResourceNames().Where(name => name.StartsWith("Shaders.", StringComparison.Ordinal))
            .SelectMany(name => Step().Matches(new StreamReader(assembly.GetManifestResourceStream(name)!).ReadToEnd())).ToArray();

        Assert.NotEmpty(steps);
        Assert.DoesNotContain(steps, step => Number(step, 1) >= Number(step, 2));
    }

    private static float Number(Match step, int edge) => float.Parse(step.Groups[edge].Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"smoothstep\((-?[\d.]+), (-?[\d.]+),")]
    private static partial Regex Step();
}
