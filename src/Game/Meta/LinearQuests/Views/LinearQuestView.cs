using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Settings;

namespace Embermoor.Meta.LinearQuests.Views;

/// <summary>What a quest asks for, and how far the player has come.</summary>
public sealed class LinearQuestView : TranslatedView
{
    [Content(Required = true)] private Image _iconTask = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;

    private LinearQuestData? _quest;

    public void SetQuest(LinearQuestData quest)
    {
        _quest = quest;
        _iconTask.Picture = Content.Load<VectorImage>(quest.IconKey) ?? _iconTask.Picture;
        ActualizeText();
    }

    public void UpdateProgress(long current) => _progress.Set(current, Math.Max(1, _quest!.Requirement));

    protected override void ActualizeText()
    {
        if (_quest != null)
            Localization.Translate(_description, _quest.DescriptionKey, _quest.Requirement);
    }
}
