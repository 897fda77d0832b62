using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Core.Balance;

/// <summary>
/// Shows or hides its object by a switch in the definitions, which can differ between A/B test groups. If the switch is missing, the object
/// stays as it is.
/// </summary>
public sealed class ABTestGameObject : Component
{
    [Content(Required = true)] private string _id = "";

    protected override void OnCreated()
    {
        if (GameCore.Instance.DefsManager.CommonData.AbTestingData.TryGetValue(_id.Trim(), out var test))
            Object.Active = test.IsEnabled;
    }
}
