namespace Embermoor.Engine;

/// <summary>Controls alpha, interactability and pointer input for its object and all children.</summary>
public sealed class Group : RectanglePart
{
    /// <summary>Multiplied with that of groups above.</summary>
    public float Alpha { get; set => Change(ref field, value); } = 1;

    /// <summary>Off: buttons and other widgets below do nothing and look like it.</summary>
    public bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>Off: touches go through to what lies behind.</summary>
    public bool TakesPointer { get; set => Change(ref field, value); } = true;

    private protected override void Register(RectangleParts parts) => parts.Group = IsLive ? this : null;
}
