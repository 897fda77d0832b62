using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Activates another object, the glint on the icon of dropped equipment, whenever its own object becomes active.</summary>
public sealed class UIPI_Activator : Component
{
    [Content(Required = true)] private SceneObject _helmetParticle = null!;

    public void Deactivate() => _helmetParticle.Active = false;

    protected override void OnEnabled() => _helmetParticle.Active = true;
}
