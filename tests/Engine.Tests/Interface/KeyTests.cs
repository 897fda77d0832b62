using Embermoor.Engine;
using R3;

namespace Engine.Tests.Interface;

public class KeyTests
{
    [Fact]
    public void The_back_key_reaches_only_the_topmost_open_layer_and_all_of_it()
    {
        using var host = new HeadlessHost();
        var heard = new List<string>();
        var outside = Listen("Outside", layer: false);
        var shop = Listen("Shop", layer: true);
        var confirmation = Listen("Confirmation", layer: true);
        Subscribe(confirmation);

        // Closing the upper one doesn't hand the same press to the one below.
        host.Key(Key.Escape);
        Expect("Confirmation", "Confirmation");
        Assert.True(BackKey.Reaches(shop) && !BackKey.Reaches(outside));

        Pointer.Enabled = false;
        host.Key(Key.Escape);
        Expect();
        Pointer.Enabled = true;
        host.Key(Key.Escape);
        Expect("Shop");
        host.Key(Key.Escape);
        Expect("Outside");

        Canvas Listen(string name, bool layer)
        {
            var canvas = Canvas.Make(name);
            if (layer)
                canvas.Object.Add<BackLayer>();
            Subscribe(canvas);
            return canvas;
        }

        void Subscribe(Canvas canvas) => BackKey.For(canvas).Subscribe(_ =>
        {
            heard.Add(canvas.Name);
            canvas.Enabled = false;
        });

        void Expect(params string[] names)
        {
            Assert.Equal(names, heard);
            heard.Clear();
        }
    }

    [Fact]
    public void Who_no_longer_listens_for_the_back_key_is_forgotten()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Window");
        canvas.Own(BackKey.For(canvas).Subscribe());
        canvas.Object.Destroy();
        host.RunFrames(1);
        Assert.Empty(Runtime.Current.Back.Listeners);
    }

    [Fact]
    public void Axes_follow_their_keys_and_players_change_the_keys_of_actions()
    {
        using var host = new HeadlessHost();
        Input.Define("Ultimate", Key.Space);
        host.HoldKey(Key.D);
        Assert.Equal(1, Input.RawAxis("Horizontal"));
        Assert.InRange(Input.Axis("Horizontal"), 0.1f, 0.2f);
        host.RunFrames(5);
        Assert.Equal(1, Input.Axis("Horizontal"), 0.001f);
        host.LoseFocus();
        Assert.Equal(0, Input.RawAxis("Horizontal"));

        host.HoldKey(Key.Space);
        Assert.True(Input.Pressed("Ultimate") && Input.Held("Ultimate"));
        host.RunFrames(1);
        Assert.True(!Input.Pressed("Ultimate") && Input.Held("Ultimate"));

        Input.ChangeKeys("Ultimate", Key.Q, Key.E);
        Assert.False(Input.Held("Ultimate"));
        Input.Define("Ultimate", Key.Space);
        Assert.Equal([Key.Q, Key.E], Input.KeysOf("Ultimate"));
    }
}
