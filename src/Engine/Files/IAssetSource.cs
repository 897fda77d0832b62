namespace Embermoor.Engine;

/// <summary>A set of authored files: the content folder, or a bundle with the same files in it.</summary>
public interface IAssetSource
{
    /// <summary>For messages.</summary>
    string Name { get; }

    /// <summary>Relative paths with forward slashes, in a fixed order.</summary>
    IEnumerable<string> Paths { get; }

    /// <summary>The bytes of one of <see cref="Paths"/>. Callable from any thread.</summary>
    byte[] Read(string path);
}
