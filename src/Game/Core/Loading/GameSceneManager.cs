using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit;

namespace Embermoor.Core.Loading;

/// <summary>Builds the world of a chapter: the core scene, and the chapter's own scene on top. Both are built anew each time.</summary>
public sealed class GameSceneManager(IStateProvider state, ILog log, EventManager eventManager, ChaptersManager chaptersManager)
    : Manager(state, log, eventManager)
{
    private int _currentProgress;

    /// <summary>A chapter that can't be loaded gives way to the one before it. Fails when not even the first one loads.</summary>
    /// <param name="startLoadingProgress">Where the loading bar stands, in percent.</param>
    public async Task LoadAllScenesAsync(int startLoadingProgress)
    {
        using var hold = Time.Hold("A chapter is loaded");
        ModalBlockerWindow.Instance.Show();
        try
        {
            await Frame.Next();
            while (!await TryLoadAsync(startLoadingProgress))
            {
                var failed = chaptersManager.CurrentChapter;
                chaptersManager.SelectChapter(chaptersManager.GetPreviousChapter());
                if (chaptersManager.CurrentChapter == failed)
                    throw new InvalidOperationException("Not even the first chapter can be loaded.");
            }

            Scenes.Find<CoreResourceManager>()!.LoadResourcesAsync().Forget();
            PushEvent<ChapterSceneLoadedEvent>();
            await Frame.Next();
        }
        finally
        {
            if (!Application.IsQuitting)
                ModalBlockerWindow.Instance.Hide();
        }
    }

    public override void Dispose() { }

    private async Task<bool> TryLoadAsync(int startLoadingProgress)
    {
        _currentProgress = startLoadingProgress;
        await Scenes.Load(ConstDefaults.SceneName.Core);
        Report(LoadingWeights.CoreSceneWeight, LocalizationKeys.Loading.Core);
        await Frame.Next();
        Report(0, LocalizationKeys.Loading.Chapter);
        var chapter = chaptersManager.CurrentChapter;
        if (!ConstDefaults.SceneName.ChapterNames.TryGetValue(chapter, out var name))
        {
            Debug.LogError($"[GameSceneManager]: Failed to get resource by chapter for: {chapter}");
            return false;
        }

        return await TryLoadChapterAsync(name);
    }

    private async Task<bool> TryLoadChapterAsync(string name)
    {
        Scene? scene = null;
        try
        {
            scene = await Scenes.Load(name, LoadMode.OnTop);
            Scenes.Active = scene;
            if (scene.Roots.Any(root => root.Get<ChapterObject>() != null))
                return true;

            await Frame.Next();
            await Content.ReleaseUnused();
            await Frame.Next();
            if (await FindChapterAsync(name) is { } template)
            {
                await InstantiateChapterAsync(template);
                return true;
            }

            Debug.LogError($"[GameSceneManager]: There is nothing to build {name} from");
        }
        catch (Exception error)
        {
            Debug.LogException(error);
        }

        if (scene != null)
            Scenes.Unload(scene);
        return false;
    }

    private static Task<Template?> FindChapterAsync(string name) => Content.LoadAsync<Template>(name);

    private async Task InstantiateChapterAsync(Template template)
    {
        var chapter = template.Spawn().Get<ChapterObject>()!;
        Report(LoadingWeights.ChapterSceneLoadWeight, LocalizationKeys.Loading.Rooms);
        chapter.SetLoadingProgressBounds(_currentProgress, _currentProgress + LoadingWeights.ChapterRoomsLoadWeight);
        await Frame.Next();
        await chapter.LoadRoomsAsync();
    }

    private void Report(int step, string text)
    {
        _currentProgress += step;
        PushEvent(new SceneUpdateLoadingProgressEvent(_currentProgress, text));
    }
}
