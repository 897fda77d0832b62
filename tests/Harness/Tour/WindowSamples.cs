using Embermoor.UI.Kit;
using Embermoor.UI.Windows;

namespace Harness.Tour;

public static class WindowSamples
{
    /// <summary>The written samples, and a default one for each window that has none for its usual state. Needs a running host.</summary>
    public static List<WindowSample> All()
    {
        ContentTypes.Add(typeof(GameCore).Assembly);
        var samples = Discovery.CreateAll<WindowSample>();
        foreach (var window in WindowCatalog.All)
        {
            if (!samples.Exists(sample => sample.Name == window.Name))
                samples.Add(new DefaultSample(window, samples));
        }

        return [.. samples.OrderBy(sample => sample.Name, StringComparer.Ordinal)];
    }
}

/// <summary>Opens what needs no data: a window by its record, a pop-up in the window that holds it or where it lies in the scene.</summary>
public sealed class DefaultSample(Type window, IReadOnlyList<WindowSample> others) : WindowSample
{
    private WindowSample? _parent;

    public override Type Window => window;

    protected override void Prepare(GameCore game)
    {
        if (window.IsAssignableTo(typeof(PopUpWindow)) && WindowCatalog.FindParent(window) is { } parent)
            _parent = others.First(sample => sample.Name == parent.Name);
        _parent?.PrepareOnce(game);
    }

    public override async Task Open(GameDriver driver)
    {
        if (FindRecordType() is { } record && record.GetConstructor([]) != null)
        {
            await driver.Show((IWindowData)Activator.CreateInstance(record)!);
            return;
        }

        if (_parent != null)
        {
            await _parent.Open(driver);
            await driver.Wait(0.3);
        }

        var roots = _parent != null ? WindowCatalog.Open.Select(open => open.Object) : Scenes.Loaded.SelectMany(scene => scene.Roots);
        var popUp = roots.SelectMany(root => root.GetAllInChildren<PopUpWindow>(inactiveToo: true)).FirstOrDefault(window.IsInstanceOfType)
            ?? throw new DriverException($"can't be opened without a WindowSample<{window.Name}> in tests/Harness/Tour/Samples");
        popUp.ShowRequest();
    }

    private Type? FindRecordType()
    {
        for (var type = window; type != null; type = type.BaseType)
        {
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(BattleWindow<>))
                return type.GenericTypeArguments[0];
        }

        return null;
    }
}
