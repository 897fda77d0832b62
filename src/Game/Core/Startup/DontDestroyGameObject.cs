using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>Keeps its object when scenes change.</summary>
public sealed class DontDestroyGameObject : Component
{
    protected override void OnCreated() => Object.KeepAcrossScenes();
}
