using System.Runtime.CompilerServices;

namespace Embermoor.Engine;

/// <summary>Loads and caches the assets of one source. References that it can't resolve are looked up in the fallback library.</summary>
internal sealed class AssetLibrary(AssetFiles files, AssetLibrary? behind = null)
{
    private enum State { Waiting, Reading, Read }

    private sealed class Entry(AssetFile file)
    {
        public readonly AssetFile File = file;
        public object Thing = null!;
        public State State;

        public MarkupReader? Reader;

        /// <summary>Deferred references to its objects, made before they existed.</summary>
        public readonly List<Action> AfterReading = [];
    }

    private readonly Dictionary<AssetFile, Entry> _entries = [];
    private readonly Dictionary<string, SpriteAtlas> _atlases = [];

    // Files can refer to each other in cycles. So an asset is created first and filled later, and a load completes or rolls back as a
    // whole.
    private readonly Queue<Entry> _waiting = [];
    private readonly List<Entry> _begun = [];
    private readonly List<Action> _endings = [];
    private bool _isReading;

    public AssetFiles Files => files;

    /// <summary>Null when there is no file of that name and kind.</summary>
    public object? Load(Type type, string name)
    {
        // Asked for by a constructor or a property of what is being read.
        if (_isReading)
            return Refer(type, name);

        _isReading = true;
        try
        {
            var found = Refer(type, name);
            while (_waiting.TryDequeue(out var entry))
                Fill(entry);
            foreach (var ending in _endings)
                ending();
            _isReading = false;
            NotifyLoaded();
            return found;
        }
        catch
        {
            foreach (var entry in _begun)
                _entries.Remove(entry.File);
            throw;
        }
        finally
        {
            _isReading = false;
            _waiting.Clear();
            _begun.Clear();
            _endings.Clear();
        }
    }

    /// <summary>For references within files: the asset may not have been filled yet.</summary>
    public object? Refer(Type type, string name)
    {
        if (type == typeof(SpriteAtlas))
            return Atlas(name) ?? behind?.Load(type, name);

        if (type == typeof(Font) && Fonts.Find(name) is { } font)
            return font;

        if (Find(type, name) is not { } file)
            return behind?.Load(type, name);

        if (type == typeof(byte[]))
            return file.Read();

        var entry = Open(file);
        if (!References.IsInTree(type))
            return entry.Thing;

        Fill(entry);
        return References.On(((Template)entry.Thing).Root, type);
    }

    /// <summary>
    /// False when the template's objects already exist. Otherwise its file is still being read, and the call is deferred until it is done.
    /// </summary>
    public bool TryDefer(string template, Action call)
    {
        if (Find(typeof(Template), template) is not { } file || !_entries.TryGetValue(file, out var entry) || entry.State != State.Reading)
            return false;

        entry.AfterReading.Add(call);
        return true;
    }

    /// <summary>The fully loaded asset that another one builds on.</summary>
    public T? Whole<T>(Type type, string name) where T : Asset
    {
        if (Find(type, name) is not { } file)
            return (T?)behind?.Load(type, name);

        var entry = Open(file);
        if (entry.State == State.Reading || entry.Reader is { IsLoose: true })
            throw new FormatException($"something else: \"{name}\" builds on this file or refers to one of its components");

        Fill(entry);
        return (T)entry.Thing;
    }

    /// <summary>Defers an action until the whole load has been read.</summary>
    public void AtEnd(Action call) => _endings.Add(call);

    /// <summary>Drops unreferenced assets. Later loads create them again.</summary>
    public void ReleaseUnused()
    {
        var before = Weaken();
        GC.Collect();
        foreach (var (entry, thing) in before)
        {
            if (thing.Target is { } alive)
            {
                entry.Thing = alive;
                _entries.Add(entry.File, entry);
            }
        }
    }

    /// <summary>Destroys everything that was loaded from here, even if it is still referenced.</summary>
    public void Destroy()
    {
        foreach (var entry in _entries.Values)
        {
            switch (entry.Thing)
            {
                case Template template:
                    template.Root.Destroy();
                    template.Release();
                    break;
                case Asset asset:
                    asset.Release();
                    break;
                case VectorImage image:
                    image.Release();
                    break;
                case Font font:
                    font.Release();
                    break;
            }
        }

        _entries.Clear();
        _atlases.Clear();
    }

    /// <summary>A separate method, or its locals would keep assets alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<(Entry Entry, WeakReference Thing)> Weaken()
    {
        var weak = new List<(Entry, WeakReference)>();
        foreach (var entry in _entries.Values)
        {
            weak.Add((entry, new WeakReference(entry.Thing)));
            entry.Thing = null!;
            entry.File.Forget();
        }

        _entries.Clear();
        _atlases.Clear();
        return weak;
    }

    private AssetFile? Find(Type type, string name)
    {
        AssetFile? found = null;
        foreach (var file in files.Named(name))
        {
            if (Fits(file.Kind, type))
            {
                found = found == null
                    ? file
                    : throw new ContentException($"{found.Path} and {file.Path} have the same name; a {type.Name} needs one of its own.");
            }
        }

        return found;
    }

    private static bool Fits(Type kind, Type wanted) =>
        References.IsInTree(wanted) ? kind == typeof(Template)
        : wanted == typeof(byte[]) ? kind == typeof(string)
        : wanted.IsAssignableFrom(kind);

    private Entry Open(AssetFile file)
    {
        if (_entries.TryGetValue(file, out var entry))
            return entry;

        entry = new Entry(file) { Thing = Make(file) };
        _entries[file] = entry;
        if (entry.Thing is Asset asset)
        {
            asset.Name = file.Name;
            _begun.Add(entry);
            _waiting.Enqueue(entry);
        }
        else
        {
            entry.State = State.Read;
        }

        return entry;
    }

    private static object Make(AssetFile file)
    {
        var kind = file.Kind;
        return kind == typeof(Template) ? new Template()
            : kind == typeof(SceneFile) ? new SceneFile([])
            : kind == typeof(VectorImage) ? new SvgImage(file.Name, file.Drawing)
            : kind == typeof(Font) ? new Font(file.Name, file.Read())
            : kind == typeof(string) ? System.Text.Encoding.UTF8.GetString(file.Read()).TrimStart('\uFEFF')
            : Activator.CreateInstance(kind, nonPublic: true)!;
    }

    private void Fill(Entry entry)
    {
        if (entry.State != State.Waiting)
            return;

        entry.State = State.Reading;
        entry.Reader = new MarkupReader(this, entry.File);
        entry.Reader.Fill((Asset)entry.Thing);
        entry.State = State.Read;
        foreach (var reference in entry.AfterReading)
            reference();
        entry.AfterReading.Clear();
    }

    /// <summary>An asset may load others now, which is a load of its own.</summary>
    private void NotifyLoaded()
    {
        var loaded = _begun.ToArray();
        _begun.Clear();
        _endings.Clear();
        try
        {
            for (var i = loaded.Length - 1; i >= 0; i--)
            {
                loaded[i].Reader!.NotifyLoaded();
                loaded[i].Reader = null;
                // Compiles the copy plans now, or the first spawn would cause a hitch in the middle of a fight.
                if (loaded[i].Thing is Template template)
                    Copier.Copy(template.Root);
            }
        }
        catch
        {
            _begun.AddRange(loaded);
            throw;
        }
    }

    private SpriteAtlas? Atlas(string folder)
    {
        if (_atlases.TryGetValue(folder, out var known))
            return known;

        var images = files.ImagesIn(folder);
        return images.Count == 0 ? null
            : _atlases[folder] = new SpriteAtlas(folder, images.Select(file => (VectorImage)Open(file).Thing).ToList());
    }
}
