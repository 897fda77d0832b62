using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Shop.Packs;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>The wait for a chest's next free opening: a dial that fills, and the time.</summary>
public sealed class TimerToOpen : Component
{
    [Content(Required = true)] private Label _text = null!;
    [Content(Required = true)] private Image _progress = null!;
    [Content(Required = true)] private SceneObject _arrow = null!;

    public void UpdateView(ChestPackData chest)
    {
        var left = TimeSpan.FromMilliseconds(GameCore.Instance.ShopManager.TimeLeftToOpen(chest.ID));
        var total = TimeSpan.FromMilliseconds(ShopManager.ConvertPackTimeToMillisecond(chest));
        Object.Active = left > TimeSpan.Zero;
        _text.Text = total.Days > 1
            ? Translations.Get(LocalizationKeys.Shop.SafeTimeDay, left.Days, left.Hours)
            : Translations.Get(LocalizationKeys.Shop.SafeTimeHour, left.Hours, left.Minutes);
        _progress.Fill = total > left ? (float)(1 - left / total) : 0;
        _arrow.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Tau * _progress.Fill);
    }
}
