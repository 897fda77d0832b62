namespace Embermoor.Engine;

/// <summary>Gives names to colours for all parts at and below its object: <c>coat #DCE0EA, cape #B22438</c>.</summary>
public sealed class Palette : Component
{
    public string Colours
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsLive)
                MeshPart.JoinBelow(Object);
        }
    } = "";

    private protected override void EngineEnabled() => MeshPart.JoinBelow(Object);

    private protected override void EngineDisabled()
    {
        if (Object.ActiveInScene)
            MeshPart.JoinBelow(Object);
    }
}
