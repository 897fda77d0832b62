using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Talents.Views;

/// <summary>
/// Shows the talent that was just upgraded, with its old and its new value. The view can be closed when all its parts have appeared.
/// </summary>
public sealed class TalentsUpgradeView : FramedPopUp
{
    private const float AppearSeconds = 0.25f, BetweenElements = 0.2f, StartScale = 0.5f;

    [Content(Required = true)] private TalentSlotView _slotView = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private SceneObject _values = null!;
    [Content(Required = true)] private Label _oldValue = null!;
    [Content(Required = true)] private Label _newValue = null!;
    [Content(Required = true)] private List<Group> _appearingElements = [];
    [Content] private float _afterWindowAnimDelay = 0.4f;

    private TalentType _type;
    private Tween? _appearance;

    public void Show(TalentType type)
    {
        _type = type;
        WindowFrame.CanClose = false;
        ShowRequest();
        _appearance?.Stop();
        var sequence = new Sequence(this);
        foreach (var (index, element) in _appearingElements.Index())
        {
            sequence.Insert(index * BetweenElements, element.FadeIn(AppearSeconds));
            sequence.Insert(index * BetweenElements, element.Transform.ScaleTo(1, AppearSeconds).From(StartScale).Ease(Ease.BackOut));
        }

        _appearance = sequence.AppendPause(_afterWindowAnimDelay).OnEnd(() => WindowFrame.CanClose = true);
    }

    protected override void Refresh()
    {
        var talents = GameCore.Instance.TalentManager;
        var (talent, level) = (talents.GetTalentData(_type)!, talents.GetTalentLevel(_type));
        WindowFrame.Title = Translate(talent.LocalizationKeyName);
        _slotView.Set(talent, level);
        _values.Active = talent.ShowOnUpgradeScreen;
        (_oldValue.Text, _newValue.Text) = (talent.FormatValue(level - 1), talent.FormatValue(level));
        _description.Text = Translate(talent.LocalizationKeyInfoUpgrade);
    }
}
