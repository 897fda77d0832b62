using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>Keyboard shortcuts for developers, such as F3 for the frame counter. Disabled in players' builds.</summary>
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
