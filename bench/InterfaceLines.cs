using Embermoor.Engine;

namespace Bench;

internal static class InterfaceLines
{
    /// <summary>Bytes per frame of an open window of 100 buttons in which nothing happens.</summary>
    [Line("ui_idle")]
    public static double Idle()
    {
        using var host = new HeadlessHost();
        var canvas = Canvas.Make("Window");
        var list = new SceneObject("List", canvas.Object);
        list.Add<Grid>().Columns = 10;
        for (var i = 0; i < 100; i++)
        {
            var button = new SceneObject("Button", list);
            button.Add<Image>().Piece = "Slot.Rare";
            button.Add<Button>();
            new SceneObject("Label", button).Add<Label>().Text = i.ToString();
        }
        var batch = new ScreenBatch();
        Measure.Once(200, Frame);
        return Measure.Bytes(600, Frame);

        void Frame()
        {
            host.RunFrames(1);
            batch.Clear();
            canvas.Emit(batch, 0.5f);
        }
    }
}
