using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Core.Balance;

/// <summary>
/// Shows or hides its object as the <see cref="ABTestingData"/> with its id says, which can differ between A/B test groups. Without such a
/// definition, the object stays as it is.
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
