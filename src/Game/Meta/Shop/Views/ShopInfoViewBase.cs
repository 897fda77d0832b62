using System.Numerics;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Views;

/// <summary>A pop-up of the shop whose parts appear one after the other. It can't be closed before the last one is there.</summary>
public abstract class ShopInfoViewBase : FramedPopUp
{
    [Content] private List<AppearingElement> _appearingElements = [];

    private Tween? _sequence;

    protected override async Task ProcessShowAsync()
    {
        var appeared = StartAppearing();
        await base.ProcessShowAsync();
        await appeared;
    }

    protected override void OnCloseRequested()
    {
        if (_sequence?.IsPlaying != true)
            base.OnCloseRequested();
    }

    protected override void OnHidden()
    {
        _sequence?.Complete();
        base.OnHidden();
    }

    private Task StartAppearing()
    {
        _sequence?.Complete();
        var sequence = new Sequence(this);
        foreach (var element in _appearingElements)
        {
            var (group, transform) = (element.Group, element.Group.Transform);
            (group.Alpha, transform.LocalScale) = (0, new Vector3(element.StartScale));
            sequence.Insert(element.Delay, group.FadeTo(1, element.Duration))
                .Insert(element.Delay, transform.ScaleTo(Vector3.One, element.Duration));
        }

        _sequence = sequence;
        return sequence.Ended;
    }
}

[Content]
public sealed class AppearingElement
{
    [Content(Required = true)] public Group Group { get; set; } = null!;
    public float Delay { get; set; }
    public float Duration { get; set; } = 0.18f;
    public float StartScale { get; set; } = 0.7f;
}
