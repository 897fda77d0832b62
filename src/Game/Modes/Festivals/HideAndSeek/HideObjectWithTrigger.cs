using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>A hider who is found when the hero walks into his trigger zone.</summary>
public sealed class HideObjectWithTrigger : HideObjectBase, IZoneListener
{
    private bool _isFound;

    public override async Task HideAsync()
    {
        Figure.SetSpawn();
        await Frame.Until(() => _isFound, UntilRemoved);
    }

    public void OnZoneEnter(Collider other) => _isFound |= other.Tag == Tags.Player;
}
