using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Lands;

namespace Embermoor.Battle.Actors.Breakables;

/// <summary>
/// A place where a breakable object stands. The place's name is the key of its saved cooldown, so it is unique in the whole game.
/// </summary>
public sealed class BreakableObjectSpawnPoint : Component
{
    /// <summary>The area number for points outside of all areas. These are in dungeons, which are as hard as the third area.</summary>
    private const int DungeonArea = 3;

    /// <summary>
    /// Id of the breakable object's definition, such as <c>moor_crate_{area}</c>. <c>{chapter}</c> stands for the chapter's id,
    /// <c>{area}</c> for the area's number.
    /// </summary>
    [Content] private string _configObjectID = "";

    private BreakableObjectsController? _controller;

    public string ConfigObjectID => field ??= ResolveId();

    /// <summary>The breakable object at this point. Null while the hero is far away, or until a broken one may come back.</summary>
    [Content(ByCodeOnly = true)]
    public BreakableObjectItem? Item { get; set; }

    protected override void OnEnabled() => (_controller = Scenes.Find<BreakableObjectsController>())?.Add(this);

    protected override void OnDisabled()
    {
        if (_controller.Exists())
            _controller.Remove(this);
    }

    private string ResolveId()
    {
        if (_configObjectID.Length == 0)
        {
            Debug.LogError("ID for Breakable Object spawn point wasn't provided, taking GO name for it");
            return Name;
        }

        return _configObjectID
            .Replace("{chapter}", GameCore.Instance.ChaptersManager.CurrentChapter)
            .Replace("{area}", $"{GetInParents<ChapterArea>()?.Number ?? DungeonArea}");
    }
}
