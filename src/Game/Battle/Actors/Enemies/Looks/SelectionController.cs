using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>Marks the enemy that the hero aims at with a ring on the ground and a coloured outline.</summary>
public sealed class SelectionController : Component
{
    [Content] private SceneObject? _selectionCircle = null;
    [Content] private Look? _look = null;

    private LineColour _line;

    public void Select() => SetActive(true);
    public void Deselect() => SetActive(false);

    public void SetActive(bool state)
    {
        if (_selectionCircle != null)
            _selectionCircle.Active = state;

        if (_look != null)
            _look.Line = state ? LineColour.Target : _line;
    }

    protected override void OnCreated()
    {
        _line = _look?.Line ?? LineColour.Ink;
        // Showing the ring for the first time sets it up. Doing that here avoids a hitch in a fight.
        SetActive(true);
        SetActive(false);
    }
}
