using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>The pop-up that sells further stations (cauldrons).</summary>
public sealed class AddAlchemyStationView : FramedPopUp
{
    [Content(Required = true)] private List<AlchemyStationVariantView> _variants = [];

    public event Action<AlchemyStationType>? OnStationChosen;

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var variant in _variants)
            variant.OnChosen += Choose;
    }

    protected override void Refresh()
    {
        foreach (var variant in _variants)
        {
            var data = GameCore.Instance.AlchemyStateManager.GetStationData(variant.Type);
            variant.Object.Active = data != null;
            if (data == null)
                Debug.LogError($"Failed to get data for station: {variant.Type}");
            else
                variant.Set(data);
        }
    }

    private void Choose(AlchemyStationType type)
    {
        OnStationChosen?.Invoke(type);
        HideRequest();
    }
}
