using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Core.Loading;

/// <summary>The root of a chapter. Spawns one of the chapter's rooms per frame, so that no frame has to load the whole chapter.</summary>
public sealed class ChapterObject : Component
{
    [Content(Required = true)] private SceneObject _container = null!;
    [Content] private List<Template> _roomsPrefabs = [];

    private readonly List<SceneObject> _rooms = [];
    private int _loadingProgress;
    private int _loadingStep;

    public void SetLoadingProgressBounds(int startProgress, int finishProgress)
    {
        _loadingProgress = startProgress;
        _loadingStep = (finishProgress - startProgress) / Math.Max(1, _roomsPrefabs.Count);
    }

    public async Task LoadRoomsAsync()
    {
        foreach (var room in _roomsPrefabs)
        {
            _rooms.Add(room.Spawn(_container));
            await Frame.Next();
            _loadingProgress += _loadingStep;
            GameCore.Instance.EventManager.PushEvent(new SceneUpdateLoadingProgressEvent(_loadingProgress, LocalizationKeys.Loading.Rooms));
        }
    }

    public async Task DestroyAsync()
    {
        foreach (var room in _rooms)
        {
            room.Destroy();
            await Frame.Next();
        }

        _rooms.Clear();
        Object.Destroy();
    }
}
