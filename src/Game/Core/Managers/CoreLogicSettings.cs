using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Resources.Bundles;

namespace Embermoor.Core.Managers;

/// <summary>The services and data from which <see cref="CoreLogicManager"/> creates the managers.</summary>
public sealed record CoreLogicSettings
{
    public required IStateProvider StateProvider { get; init; }
    public required Definitions AllData { get; init; }
    public required TimeTool Time { get; init; }
    public required ILog Log { get; init; }
    public required MainConfig Config { get; init; }
    public required EventManager EventManager { get; init; }

    /// <summary>The seed of the <see cref="RandomSource"/>.</summary>
    public int Seed { get; init; }

    /// <summary>Loads downloadable asset bundles. By default there are none.</summary>
    public AssetBundlesLoader BundlesLoader { get; init; } = AssetBundlesLoader.CreateEmpty();

    /// <summary>The classes among which managers are searched for: by default all of the game's. A test can name its own.</summary>
    public IEnumerable<Type> Classes { get; init; } = typeof(CoreLogicManager).Assembly.GetTypes();
}
