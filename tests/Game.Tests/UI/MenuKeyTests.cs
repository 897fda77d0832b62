using System.Numerics;
using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.UI.Settings;
using Game.Tests.Meta;
using Harness;

namespace Game.Tests.UI;

public class MenuKeyTests
{
    [Fact]
    public void The_key_that_opens_a_window_closes_it_and_the_other_keys_do_not() => LevelledGame.Play(16, async driver =>
    {
        // The hero falls from the sky, and at home there is no way home.
        await driver.Wait(2);
        Scenes.Find<PlayerSpawner>()!.MovePlayer(new Vector3(0, 0, 24));
        await driver.Wait(0.5);
        Key[] keys = [Key.H, Key.I, Key.M, Key.J, Key.B, Key.C];
        foreach (var key in keys)
        {
            await Press(key);
            var window = WindowCatalog.Top;
            Assert.NotNull(window);
            foreach (var other in keys.Except([key]))
                await Press(other);
            Assert.Same(window, WindowCatalog.Top);

            await Press(key);
            Assert.True(driver.IsInField, $"{key} left {WindowCatalog.Top} open");
        }

        async Task Press(Key key)
        {
            await driver.Press(key);
            await driver.Wait(0.5);
        }
    });

    [Fact]
    public void A_double_click_on_a_close_button_does_not_open_the_menu_below_it() => LevelledGame.Play(16, async driver =>
    {
        await driver.Wait(2);
        await driver.Press(Key.I);
        await driver.Until(() => driver.Find("Close") is { IsReachable: true }, "the window can be closed");
        await driver.Click(driver.Find("Close")!);
        await driver.Wait(0.2);
        await driver.Click(Pointer.Position);
        await driver.Wait(0.5);
        Assert.True(driver.IsInField, driver.WhatHoldsTheGame);

        await driver.Click(Pointer.Position);
        await driver.WaitFor<SettingsWindow>();
    });
}
