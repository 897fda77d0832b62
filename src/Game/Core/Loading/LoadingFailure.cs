using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Core.Loading;

/// <summary>Says that something could not be loaded, and lets the player try again or leave.</summary>
public sealed class LoadingFailure : Component
{
    [Content(Required = true)] private Button _retry = null!;
    [Content(Required = true)] private Button _quit = null!;

    private TaskCompletionSource _answer = new();

    /// <param name="texts">Passed in, because the managers may not exist yet.</param>
    public async Task AskAsync(LocalizationTool texts)
    {
        foreach (var text in Object.GetAllInChildren<LocalizationText>(inactiveToo: true))
            text.Text.Text = texts.GetTranslation(text.Key);

        _answer = new TaskCompletionSource();
        Object.Active = true;
        await _answer.Task;
        Object.Active = false;
    }

    protected override void OnCreated()
    {
        _retry.OnClick += () => _answer.TrySetResult();
        _quit.OnClick += Application.Quit;
    }
}
