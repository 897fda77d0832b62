using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>The hero's health bar. Also shows the health as a number.</summary>
public sealed class PlayerWorldHealthBar : WorldHealthBar
{
    [Content(Required = true)] private Label _amount = null!;

    protected override void OnHpChanged()
    {
        base.OnHpChanged();
        Span<char> text = stackalloc char[16];
        Health.TryFormat(text, out var length, "0");
        _amount.SetText(text[..length]);
    }
}
