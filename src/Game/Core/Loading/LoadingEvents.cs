namespace Embermoor.Core.Loading;

public readonly record struct StartLoadingChapterEvent : IEvent;
public readonly record struct SceneLoaderInitializedEvent : IEvent;
public readonly record struct SceneShowLoaderEvent(Action? CompleteCallback, LoadingScreenType Type, bool IsUseImitateLoading) : IEvent;
public readonly record struct SceneHideLoaderEvent(Action? CompleteCallback) : IEvent;

public readonly record struct SceneUpdateLoadingProgressEvent(int ProgressCount, string Text) : IEvent
{
    /// <summary>The progress of loading, from 0 to 100 percent.</summary>
    public int ProgressCount { get; } = Math.Clamp(ProgressCount, 0, 100);
}
