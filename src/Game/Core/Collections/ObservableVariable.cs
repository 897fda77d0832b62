namespace Embermoor.Core.Collections;

/// <summary>A variable that notifies its listeners of every assignment, even if the value stays the same.</summary>
public sealed class ObservableVariable<T>
{
    private T _value = default!;
    private Action<T>? _changed;

    public T Value
    {
        get => _value;
        set
        {
            _value = value;
            _changed?.Invoke(value);
        }
    }

    public void AddListener(Action<T> listener) => _changed += listener;

    public void AddListenerWithInvoke(Action<T> listener)
    {
        _changed += listener;
        listener(_value);
    }

    public void RemoveListener(Action<T> listener) => _changed -= listener;
}
