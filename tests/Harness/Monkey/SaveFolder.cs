namespace Harness.Monkey;

/// <summary>A temporary data folder that outlives its hosts.</summary>
public sealed class SaveFolder : IDisposable
{
    /// <summary>The running host holds it open.</summary>
    private const string LockFile = "in-use";

    public string Root { get; private set; } = Create();

    /// <summary>
    /// Ends a host as if its process were killed. The next one gets a copy of the files as they are now, so whatever this one writes on its
    /// way out is lost.
    /// </summary>
    public void Kill(Host host)
    {
        var copy = Create();
        Copy(Root, copy);
        Log.Enabled = false;
        host.Dispose();
        Dispose();
        Root = copy;
    }

    public static void Copy(string from, string to)
    {
        var files = Directory.GetFiles(from, "*", SearchOption.AllDirectories);
        foreach (var file in files.Where(file => Path.GetFileName(file) != LockFile))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target, overwrite: true);
        }
    }

    public void Dispose() => Directory.Delete(Root, recursive: true);

    private static string Create() => Directory.CreateTempSubdirectory("monkey-").FullName;
}
