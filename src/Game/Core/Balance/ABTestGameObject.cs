using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Core.Balance;

/// <summary>Shows its object to those groups of players whose definitions switch it on. Without a switch it stays as it is.</summary>
public sealed class ABTestGameObject : Component
{
    [Content(Required = true)] private string _id = "";

    protected override void OnCreated()
    {
        if (GameCore.Instance.DefsManager.CommonData.AbTestingData.TryGetValue(_id.Trim(), out var test))
            Object.Active = test.IsEnabled;
    }
}
