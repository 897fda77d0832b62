namespace Embermoor.Engine;

public sealed partial class Animator
{
    private float[] _values = [];
    private StateMachine? _valuesOf;

    /// <summary>Sets a float or integer parameter.</summary>
    public void Set(string parameter, float value)
    {
        if (Find(parameter) is >= 0 and var number && _values[number] != value)
            (_values[number], _isChecked) = (value, false);
    }

    public void Set(string parameter, bool value) => Set(parameter, value ? 1f : 0f);

    /// <summary>Waits until a transition uses it or it is reset. Lost while the animator is not live.</summary>
    public void SetTrigger(string parameter)
    {
        if (IsLive)
            Set(parameter, 1f);
    }

    public void ResetTrigger(string parameter) => Set(parameter, 0f);

    public float GetNumber(string parameter) => Find(parameter) is >= 0 and var number ? _values[number] : 0;

    private int Find(string parameter)
    {
        if (Machine == null)
            return -1;

        TakeValues(Machine);
        return Machine.Find(parameter);
    }

    private void TakeValues(StateMachine machine)
    {
        if (_valuesOf == machine)
            return;

        var (before, old) = (_valuesOf, _values);
        (_valuesOf, _values) = (machine, [.. machine.StartValues]);
        if (before == null)
            return;

        foreach (var name in before.ParameterNames)
        {
            if (machine.HasParameter(name))
                _values[machine.Find(name)] = old[before.Find(name)];
        }
    }

    private void DropTriggers()
    {
        if (_valuesOf != null)
        {
            foreach (var trigger in _valuesOf.Triggers)
                _values[_valuesOf.Find(trigger)] = 0;
        }
    }
}
