using System.Runtime.CompilerServices;
using Embermoor.Engine;

namespace Gallery;

/// <summary>The game's own templates, and those of the bundles that ship with it.</summary>
internal static class AllTemplates
{
    private static readonly ConditionalWeakTable<Runtime, List<Bundle>> Opened = [];

    public static IEnumerable<string> Names => Content.Names<Template>().Concat(Bundles.SelectMany(bundle => bundle.Names<Template>()));

    private static List<Bundle> Bundles => Opened.GetValue(Runtime.Current, _ =>
        [.. Directory.GetFiles(Folders.Content, "*.bundle", SearchOption.AllDirectories)
            .OrderByDescending(File.GetLastWriteTimeUtc).Select(file => Bundle.Open(file)!).DistinctBy(bundle => bundle.Name)]);

    public static Template Load(string name) =>
        Content.Load<Template>(name) ?? Bundles.Select(bundle => bundle.Load<Template>(name)).OfType<Template>().First();
}
