using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Harness.Tour;

/// <summary>Opens one sample, checks it and each of its tabs, closes it, and checks what it has left behind.</summary>
internal sealed class WindowVisit(GameDriver driver, WindowSample sample, Action<string> report, Func<string, Task> takePicture)
{
    private const double Glance = 0.1, StillSeconds = 0.3, LongestMotion = 4;

    /// <exception cref="DriverException">The game is in no state to go on.</exception>
    public async Task Run()
    {
        var controlsBefore = driver.Choices().Count;
        sample.PrepareOnce(driver.Game);
        await sample.Open(driver);
        await driver.Until(() => FindWindow() != null, "it is open");
        var window = FindWindow()!;
        await Check(window.Object, sample.Name);
        await CheckTabs(window.Object);
        await Close(window);
        if (!await driver.CloseAll(seconds: 10))
            throw new DriverException($"leaves {driver.WhatHoldsTheGame} behind");

        if (controlsBefore > 0 && !await driver.TryUntil(() => driver.Choices().Count > 0))
            throw new DriverException($"leaves an input block behind: clicks land on {Widgets.HitAt(Screen.Size / 2)?.Path}");
    }

    private Component? FindWindow() => WindowCatalog.Open.FirstOrDefault(sample.Window.IsInstanceOfType)
        ?? (WindowCatalog.All.Contains(sample.Window) ? null : Widgets.AllVisible<Component>().Find(sample.Window.IsInstanceOfType));

    private async Task Check(SceneObject window, string name)
    {
        await UntilStill(window);
        // What is only passing through a wrong place on its way is no fault.
        var faults = LayoutChecks.FindFaults(window);
        for (var waited = 0.0; faults.Count > 0 && waited < 1.5 && window.ActiveInScene; waited += StillSeconds)
        {
            await driver.Wait(StillSeconds);
            faults = window.ActiveInScene ? LayoutChecks.FindFaults(window) : faults;
        }

        faults.ForEach(report);
        await takePicture(name);
    }

    /// <summary>Until nothing more appears or becomes clickable.</summary>
    private async Task UntilStill(SceneObject window)
    {
        var (last, since) = ((0, 0), 0.0);
        for (var waited = 0.0; waited < LongestMotion && waited - since < StillSeconds; waited += Glance)
        {
            await driver.Wait(Glance);
            var now = (Widgets.Visible<Graphic>(window).Count, Widgets.Visible<Group>(window).Count(group => group.TakesPointer));
            if (now != last)
                (last, since) = (now, waited);
        }
    }

    private async Task CheckTabs(SceneObject window)
    {
        var seen = new HashSet<Tab>();
        while (true)
        {
            var tabs = Widgets.Visible<Tab>(window).FindAll(tab => tab.IsAvailable && BackKey.Reaches(tab));
            seen.UnionWith(tabs.Where(tab => tab.Get<Toggle>()!.IsOn));
            // The last ones first: tabs on a page would be gone after a change of the page.
            if (tabs.FindLast(tab => !seen.Contains(tab)) is not { } next)
                return;

            seen.Add(next);
            await driver.Click(next.Get<Toggle>()!);
            await Check(window, $"{sample.Name}.{next.Object.Name}");
        }
    }

    private async Task Close(Component window)
    {
        var beneath = WindowCatalog.Open.Where(other => other != window && window.Object.IsWithin(other.Object)).ToList();
        await sample.Close(driver);
        await driver.Until(() => FindWindow() == null, "it has closed");
        if (sample.ClosesParent)
            return;

        foreach (var other in beneath.Where(other => !other.IsLive && window.Get<WindowFrame>() is not { CanClose: false }))
            report($"closing it also closes {other.GetType().Name}");
    }
}
