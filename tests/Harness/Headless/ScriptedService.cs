
namespace Harness.Headless;

/// <summary>An outside service that misbehaves in the way a test asks for.</summary>
public abstract class ScriptedService
{
    /// <summary>Seconds before each answer; 0 is the next frame.</summary>
    public double Delay { get; set; }

    public bool AnswersTwice { get; set; }
    public bool IsSilent { get; set; }
    public bool Throws { get; set; }

    protected void Reply(Action answer)
    {
        if (Throws)
            throw new InvalidOperationException("The scripted service broke");

        if (IsSilent)
            return;

        Clock.Real.After(Delay, answer);
        if (AnswersTwice)
            Clock.Real.After(Delay + 0.1, answer);
    }
}
