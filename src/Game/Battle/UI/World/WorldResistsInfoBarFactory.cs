using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

public sealed class WorldResistsInfoBarFactory : SceneSingleton<WorldResistsInfoBarFactory>
{
    private BarPool<WorldResistsInfoBar> Bars => field ??= new("ResistsInfo_Prefab", "Resist_Bars", UntilDestroyed);

    public Task<WorldResistsInfoBar> CreateAsync(SceneObject parent) => Bars.TakeAsync(parent);

    public void ReturnToPool(WorldResistsInfoBar? bar)
    {
        if (!bar.Exists())
            return;

        bar.ReturnToPool();
        Bars.PutAway(bar);
    }
}
