using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>What developers can switch on while they play. Players' builds don't listen.</summary>
public sealed class DeveloperKeys : Component, IUpdate
{
    private const string FrameCounter = "FrameCounter";

    [Content(Required = true)] private SceneObject _frameCounter = null!;

    public void Update()
    {
        if (Input.Pressed(FrameCounter))
            _frameCounter.Active = !_frameCounter.Active;
    }

    protected override void OnCreated()
    {
        Input.Define(FrameCounter, Key.F3);
        Enabled = Device.IsDeveloperBuild;
    }
}
