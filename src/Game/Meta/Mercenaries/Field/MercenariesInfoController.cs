using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>The pool of the labels that show how much a mercenary has gathered.</summary>
public sealed class MercenariesInfoController : SceneSingleton<MercenariesInfoController>
{
    [Content] private MercenaryCollectingInfoBar? _template = null;
    [Content(Required = true)] private CurrencyIcons _currencyIcons = null!;

    private readonly Stack<MercenaryCollectingInfoBar> _free = [];

    /// <summary>
    /// Takes a label from the pool. Give it back with <see cref="ReturnToPool"/>. Null if the scene has no template for labels.
    /// </summary>
    public MercenaryCollectingInfoBar? GetMercenaryInfoBar(Transform target, CurrencyType currencyType)
    {
        var infoBar = _free.Count > 0 ? _free.Pop() : _template?.Spawn(Object);
        infoBar?.Initialize(target, _currencyIcons.Get(currencyType, CurrencyViewPlacement.Default));
        return infoBar;
    }

    public void ReturnToPool(MercenaryCollectingInfoBar infoBar)
    {
        infoBar.Object.Active = false;
        _free.Push(infoBar);
    }
}
