using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Game.Tests.Core.Startup;

public class CrashHandlerTests : ICrashHandler
{
    private readonly List<(string Message, int StackLength)> _reports = [];

    [Fact]
    public void Only_exceptions_are_reported_with_a_cut_stack_and_a_broken_reporter_does_no_harm()
    {
        using var host = new HeadlessHost();
        using var expected = Log.Expect("on purpose");
        CrashHandlerControllers.Init(this);

        Log.Error("An error on purpose");
        Log.Exception(new InvalidOperationException("Thrown on purpose", new IOException(new string('x', 1500))));
        host.RunFrames(1);

        Assert.Equal([("InvalidOperationException: Thrown on purpose", 1000)], _reports);
    }

    void ICrashHandler.LogException(string msg, string cause)
    {
        _reports.Add((msg, cause.Length));
        throw new IOException("The service is down");
    }
}
