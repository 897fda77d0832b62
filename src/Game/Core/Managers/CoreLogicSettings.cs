using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Resources.Bundles;

namespace Embermoor.Core.Managers;

/// <summary>What the managers stand on.</summary>
public sealed record CoreLogicSettings
{
    public required IStateProvider StateProvider { get; init; }
    public required Definitions AllData { get; init; }
    public required TimeTool Time { get; init; }
    public required ILog Log { get; init; }
    public required MainConfig Config { get; init; }
    public required EventManager EventManager { get; init; }

    /// <summary>Of the <see cref="RandomSource"/>.</summary>
    public int Seed { get; init; }

    /// <summary>What can be downloaded: nothing, unless someone says otherwise.</summary>
    public AssetBundlesLoader BundlesLoader { get; init; } = AssetBundlesLoader.CreateEmpty();

    /// <summary>Where managers are looked for: in the whole game, unless a test names its own.</summary>
    public IEnumerable<Type> Classes { get; init; } = typeof(CoreLogicManager).Assembly.GetTypes();
}
