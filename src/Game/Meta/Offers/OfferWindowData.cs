using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers;

/// <param name="SwappedOfferName">The id of the offer pack to show.</param>
public sealed record StarterPackWindowData(string SwappedOfferName) : IWindowData
{
    public string WindowName => "StarterPackWindow";
    public WindowType Type => WindowType.StarterPack;
    public WindowPriority Priority => WindowPriority.Offer;
}

public sealed record MergePackWindowData(EquipmentData EquipmentData) : IWindowData
{
    public string WindowName => "MergePackWindow";
    public WindowType Type => WindowType.MergePack;
    public WindowPriority Priority => WindowPriority.Offer;
}

public sealed record SubscriptionWindowData : IWindowData
{
    public string WindowName => "SubscriptionWindow";
    public WindowType Type => WindowType.Subscription;
    public WindowPriority Priority => WindowPriority.Offer;
}
