using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>
/// Logs how many mesh parts its object has, and how many different meshes they use. The engine batches equal meshes by itself, so there is
/// nothing more to do.
/// </summary>
public sealed class RealTimeStaticBatching : Component
{
    private const int FewVertices = 300;

    /// <summary>Leaves out small meshes, which cost little anyway.</summary>
    [Content] private bool _skipSmallMeshes = false;

    protected override void OnStarted() => CombineInternal();

    public int CombineInternal()
    {
        var parts = Object.GetAllInChildren<MeshPart>(inactiveToo: true)
            .FindAll(part => part.Mesh is { } mesh && (!_skipSmallMeshes || mesh.Data.Positions.Length >= FewVertices));
        Debug.Log($"{Name}: {parts.Count} parts are drawn as {parts.DistinctBy(part => part.Mesh).Count()} meshes");
        return parts.Count;
    }
}
