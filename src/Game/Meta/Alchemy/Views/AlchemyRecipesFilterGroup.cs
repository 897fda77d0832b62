using Embermoor.Engine;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>A button for each type of recipe. They slide out from behind the filter's button, and back.</summary>
public sealed class AlchemyRecipesFilterGroup : Component
{
    [Content(Required = true)] private List<AlchemyFilterButton> _buttons = [];
    [Content(Required = true)] private Button _toggle = null!;

    /// <summary>Holds the buttons and their background.</summary>
    [Content(Required = true)] private Group _drawer = null!;

    [Content] private float _step = -57;
    [Content] private float _moveDuration = 0.2f;
    [Content] private Ease _moveEase = Ease.QuadOut;

    private Sequence? _motion;
    private bool _isOpen;

    /// <summary>Raised with the chosen type; <see cref="AlchemyRecipeType.None"/> stands for all types.</summary>
    public event Action<AlchemyRecipeType>? OnButtonClicked;

    public void Choose(AlchemyRecipeType type)
    {
        _toggle.Chosen = type != AlchemyRecipeType.None;
        foreach (var each in _buttons)
            each.Button.Chosen = each.Type == type;

        OnButtonClicked?.Invoke(type);
    }

    protected override void OnCreated()
    {
        _toggle.OnClick += Toggle;
        foreach (var each in _buttons)
            each.Button.OnClick += () => Choose(each.Type);
    }

    private void Toggle()
    {
        _isOpen = !_isOpen;
        (_drawer.Object.Active, _drawer.TakesPointer) = (true, false);
        _motion?.Stop();
        _motion = new Sequence(this).Append(_drawer.FadeTo(_isOpen ? 1 : 0, _moveDuration));
        for (var i = 0; i < _buttons.Count; i++)
            _motion.Join(_buttons[i].Button.Rectangle.SlideXTo(_isOpen ? (i + 1) * _step : 0, _moveDuration).Ease(_moveEase));

        _motion.OnEnd(() => _drawer.Object.Active = _drawer.TakesPointer = _isOpen);
    }
}

[Content]
public sealed class AlchemyFilterButton
{
    public AlchemyRecipeType Type { get; set; }
    [Content(Required = true)] public Button Button { get; set; } = null!;
}
