using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Resources.Bundles;
using Embermoor.UI.Kit;

namespace Embermoor.Battle.World.Stage;

/// <summary>
/// Loads the scenes of a chapter: the core scene, which all chapters share, and the chapter's own scene on top. Both are built anew each
/// time.
/// </summary>
public sealed class GameSceneManager : Manager
{
    private readonly ChaptersManager _chaptersManager;
    private readonly BattleManager _battleManager;
    private readonly AssetBundlesLoader _bundles;
    private int _currentProgress;
    private bool _hasLeftChapter;

    public GameSceneManager(
        IStateProvider state, ILog log,
        EventManager eventManager, ChaptersManager chaptersManager, BattleManager battleManager, AssetBundlesLoader bundles)
        : base(state, log, eventManager)
    {
        _chaptersManager = chaptersManager;
        _battleManager = battleManager;
        _bundles = bundles;
        _battleManager.LevelUp += PreloadNextChapter;
    }

    /// <summary>
    /// Loads the current chapter. If it can't be loaded, the previous one is loaded instead. After any other failure the player can try
    /// again or quit.
    /// </summary>
    /// <param name="startLoadingProgress">Where the loading bar stands, in percent.</param>
    public Task LoadAllScenesAsync(int startLoadingProgress) =>
        GameCore.Instance.UntilItWorksAsync(() => LoadOnceAsync(startLoadingProgress));

    private async Task LoadOnceAsync(int startLoadingProgress)
    {
        using var hold = Time.Hold("A chapter is loaded");
        ModalBlockerWindow.Instance.Show();
        try
        {
            await Frame.Next();
            while (!await TryLoadAsync(startLoadingProgress))
            {
                var failed = _chaptersManager.CurrentChapter;
                _chaptersManager.SelectChapter(_chaptersManager.GetPreviousChapter());
                if (_chaptersManager.CurrentChapter == failed)
                    throw new InvalidOperationException("Not even the first chapter can be loaded.");
            }

            Scenes.Find<CoreResourceManager>()!.LoadResourcesAsync().Forget();
            PushEvent<ChapterSceneLoadedEvent>();
            await Frame.Next();
            PreloadNextChapter(((ICurrentRun)_battleManager).HeroLevel);
        }
        finally
        {
            if (!Application.IsQuitting)
                ModalBlockerWindow.Instance.Hide();
        }
    }

    /// <summary>Brings a chapter onto this device, if it isn't there yet. False when it can't be had now.</summary>
    public async Task<bool> TryFetchChapterAsync(string chapterId)
    {
        if (!ConstDefaults.SceneName.ChapterNames.TryGetValue(chapterId, out var name))
            return false;

        if (!_bundles.Exist(name))
            return await Content.LoadAsync<Template>(name) != null;

        await _bundles.PreloadAsync(name);
        return _bundles.IsDownloaded(name);
    }

    private async Task<bool> TryLoadAsync(int startLoadingProgress)
    {
        _currentProgress = startLoadingProgress;
        await Scenes.Load(ConstDefaults.SceneName.Core);
        Report(LoadingWeights.CoreSceneWeight, LocalizationKeys.Loading.Core);
        await Frame.Next();
        Report(0, LocalizationKeys.Loading.Chapter);
        var chapter = _chaptersManager.CurrentChapter;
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
            if (_hasLeftChapter)
                await Content.ReleaseUnused();

            _hasLeftChapter = true;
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

    private async Task<Template?> FindChapterAsync(string name)
    {
        if (await Content.LoadAsync<Template>(name) is { } own)
            return own;

        await _bundles.PreloadAsync(name);
        if (!_bundles.IsDownloaded(name))
            return null;

        var downloaded = await _bundles.LoadAsync<Template>(name);
        _bundles.Unload(false);
        return downloaded;
    }

    /// <summary>Downloads the next chapter when the hero has reached the level that is set for this.</summary>
    private void PreloadNextChapter(int level)
    {
        var next = _chaptersManager.GetNextChapter();
        if (ConstDefaults.SceneName.CoreResourcesByChapterToLevelPreload.TryGetValue(next, out var from) && level >= from)
            _bundles.PreloadAsync(ConstDefaults.SceneName.ChapterNames[next]).Forget();
    }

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
