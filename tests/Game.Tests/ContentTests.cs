using Embermoor.Engine;
using Embermoor.Core.Startup;

namespace Game.Tests;

public sealed class ContentTests
{
    [Fact]
    public void Every_authored_file_can_be_read()
    {
        using var host = new HeadlessHost();
        ContentTypes.Add(typeof(IInjectableComponent).Assembly);
        Assert.Equal("", string.Join('\n', Content.FindMistakes()));
    }
}
