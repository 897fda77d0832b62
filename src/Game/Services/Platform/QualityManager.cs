using Embermoor.Core.Graphics;
using Embermoor.Core.Memory;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Services.Platform;

/// <summary>Remembers the graphics quality. A machine with little memory stays at the lowest level until the player picks one.</summary>
public sealed class QualityManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<QualityState>(state, log, eventManager)
{
    public event Action<QualitySetting>? OnQualityChanged;

    public static List<QualitySetting> AvailableQualities { get; } = [];

    public QualitySetting CurrentQuality => _state.QualityLevel;

    public void SetQuality(QualitySetting quality, bool isChangedManually)
    {
        Quality.Level = (int)quality;
        if (quality == CurrentQuality)
            return;

        _state.QualityLevel = quality;
        _state.ChangedManuallyByUser |= isChangedManually;
        Save();
        OnQualityChanged?.Invoke(quality);
    }

    public QualitySetting FillAvailableLevelsAndGetCurrent()
    {
        var target = MemoryManagementController.IsLowRamDevice() && !_state.ChangedManuallyByUser ? QualitySetting.Low : CurrentQuality;
        var current = CurrentQuality;
        AvailableQualities.Clear();
        foreach (var (index, name) in Quality.Names.Index())
        {
            if (!Enum.TryParse<QualitySetting>(name, out var level))
                continue;

            AvailableQualities.Add(level);
            if (index == (int)target)
                current = level;
        }

        return current;
    }

    protected override void CreateNewState()
    {
        _state = new QualityState
        {
            QualityLevel = MemoryManagementController.IsLowRamDevice()
            ? QualitySetting.Low
            : QualitySetting.Normal
        };
        MarkStateChanged();
    }

    protected override void OnStateLoaded() => SetQuality(FillAvailableLevelsAndGetCurrent(), isChangedManually: false);
}

public sealed class QualityState : TrackingState
{
    public QualitySetting QualityLevel { get; set; }
    public bool ChangedManuallyByUser { get; set; }
}
