namespace Embermoor.Engine;

/// <summary>Copies an object tree outside of every scene. References inside the tree point into the copy.</summary>
internal static class Copier
{
    public static SceneObject Copy(SceneObject original) => throw new NotImplementedException();
}
