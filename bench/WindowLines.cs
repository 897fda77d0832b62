using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Bench;

internal static class WindowLines
{
    private const int Slots = 300, Runs = 5, StepsToOpen = 20;

    /// <summary>The slowest step while a kept window with 300 slots is refilled and opened, over a step of a fight. At most 8.</summary>
    [Line("window_open")]
    public static double Open()
    {
        using var fight = new RealFight(300);
        var fightStep = Measure.Best(Clock.Rate, fight.Step, rounds: 10);

        var canvas = Canvas.Make("Windows", CanvasOrder.Windows);
        var window = Content.Load<Template>("HallFrame")!.Spawn(canvas.Object).Add<SlotWindow>();
        var batch = new ScreenBatch();
        // The first run builds the slots and paints their images.
        return Enumerable.Range(0, Runs + 1).Select(SlowestStep).ToList().Skip(1).Min() / fightStep;

        double SlowestStep(int run)
        {
            var slowest = Measure.Once(1, () =>
            {
                window.ShowRequest(new Request(run));
                Step();
            });
            for (var i = 0; i < StepsToOpen; i++)
                slowest = Math.Max(slowest, Measure.Once(1, Step));
            window.HideRequest();
            Step();
            return slowest;
        }

        void Step()
        {
            fight.Host.RunFrames(1);
            batch.Clear();
            canvas.Emit(batch, 0.5f);
        }
    }

    /// <param name="Shift">Makes every slot show something else than the last time.</param>
    private sealed record Request(int Shift, string WindowName = "", WindowType Type = WindowType.Inventory) : IWindowData;

    private sealed class SlotWindow : FramedWindow<Request>
    {
        private readonly List<EquipmentItemInfo> _pieces =
        [
            .. GameCore.Instance.ItemsManager.InventoryItemsData.Values.OfType<EquipmentData>()
                .Select((item, index) => new EquipmentItemInfo(item, new EquipmentState { ID = item.ID, Level = 1 + index % 9 })),
        ];
        private ListView _list = null!;

        protected override void OnCreated()
        {
            base.OnCreated();
            KeepAlive = true;
            _list = Content.Load<ListView>("ScrollGrid")!.Spawn(Object.Find("Body"));
            (_list.Rectangle.Margin, _list.Item) = (default, Content.Load<Template>("ItemTile"));
        }

        protected override void Refresh() =>
            _list.Fill(Enumerable.Range(WindowData!.Shift, Slots), (ItemSlot slot, int item) => slot.Set(_pieces[item % _pieces.Count]));
    }
}
