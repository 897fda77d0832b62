using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Gallery;

internal enum GalleryItemKind { Scene, Model, Effect, Window }

/// <summary>One entry of the gallery. Everything under content/ becomes one automatically.</summary>
internal sealed record GalleryItem(string Name, GalleryItemKind Kind)
{
    /// <summary>Such items share one stage; every other item needs a fresh host.</summary>
    public bool StandsOnStage => Kind is GalleryItemKind.Model or GalleryItemKind.Effect;

    public static List<GalleryItem> All()
    {
        // Scenes without ground are parts of the game that show nothing alone; the first one is the game itself.
        var all = Content.Names<SceneFile>()
            .Where(name => name != Showroom.Scene && Content.Load<SceneFile>(name)!.Objects is var objects
                && (Sample.Has<Ground>(objects) || Sample.Has<GameCore>(objects)))
            .Select(name => new GalleryItem(name, GalleryItemKind.Scene)).ToList();
        foreach (var name in AllTemplates.Names)
        {
            if (KindOf(AllTemplates.Load(name).Root) is { } kind)
                all.Add(new GalleryItem(name, kind));
        }

        return all;
    }

    public async Task Show()
    {
        switch (Kind)
        {
            case GalleryItemKind.Scene:
                await Sample.ShowScene(Name);
                break;
            case GalleryItemKind.Window:
                await Sample.ShowWindow(Name);
                break;
            default:
                if (Scenes.Get(Showroom.Scene) == null)
                    Scenes.Active = await Scenes.Load(Showroom.Scene);
                Scenes.Find<Showroom>()!.Show(AllTemplates.Load(Name));
                break;
        }
    }

    /// <summary>Null when there is nothing to see.</summary>
    private static GalleryItemKind? KindOf(SceneObject root) =>
        root.Rectangle != null && root.Get<Canvas>() is not { Kind: CanvasKind.World }
            ? root.Name == nameof(Browser) ? null : GalleryItemKind.Window
        : root.GetInChildren<MeshPart>(inactiveToo: true) != null ? GalleryItemKind.Model
        : root.GetInChildren<IWorldQuads>(inactiveToo: true) != null ? GalleryItemKind.Effect
        : null;

    /// <summary>A copy with nothing but what the engine itself shows: other components would look for a fight that isn't there.</summary>
    public static SceneObject ShowBare(SceneObject original, Vector3 at = default) => EnterBare(Copier.Copy(original), at);

    public static SceneObject EnterBare(SceneObject copy, Vector3 at = default)
    {
        foreach (var part in copy.GetAllInChildren<Component>(inactiveToo: true))
        {
            if (part.GetType().Assembly != typeof(Component).Assembly)
                part.DestroyNow();
        }

        copy.Transform.Position += at;
        copy.Enter(null);
        return copy;
    }
}
