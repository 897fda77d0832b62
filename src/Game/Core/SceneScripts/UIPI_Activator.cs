using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Switches an effect on whenever its own object is.</summary>
public sealed class UIPI_Activator : Component
{
    [Content(Required = true)] private SceneObject _helmetParticle = null!;

    public void Deactivate() => _helmetParticle.Active = false;

    protected override void OnEnabled() => _helmetParticle.Active = true;
}
