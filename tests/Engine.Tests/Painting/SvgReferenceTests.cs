using System.Net;
using System.Net.Sockets;
using System.Text;
using Embermoor.Engine;

namespace Engine.Tests;

public sealed class SvgReferenceTests
{
    [Theory]
    [InlineData("", """<image xlink:href="ADDRESS/x.png" width="8" height="8"/>""")]
    [InlineData("", """<image href=" ADDRESS/x.png" width="8" height="8"/>""")]
    [InlineData("", """<image href="../../SaveData/x.png" width="8" height="8"/>""")]
    [InlineData("", """<image href="data:image/svg+xml;base64,PHN2Zy8+" width="8" height="8"/>""")]
    [InlineData("", """<use xml:base="ADDRESS/x.svg" href="#a"/>""")]
    [InlineData("", """<rect width="8" height="8" fill="URL( 'ADDRESS/x.svg#a')"/>""")]
    [InlineData("", """<rect width="8" height="8" filter="ADDRESS/x.svg#a"/>""")]
    [InlineData("", """<rect width="8" height="8" style="fill: u\72l(ADDRESS/x.svg#a)"/>""")]
    [InlineData("", """<image width="8" height="8"><set attributeName="xlink:href" to="x.png"/></image>""")]
    [InlineData("", """<style>@im<![CDATA[port "x.css";]]></style>""")]
    [InlineData("""<?xml-stylesheet href="ADDRESS/x.css"?>""", "")]
    [InlineData("""<!DOCTYPE svg [<!ENTITY x SYSTEM "ADDRESS/x">]>""", "<text>&x;</text>")]
    public async Task A_drawing_that_refers_to_anything_outside_its_file_is_refused(string prolog, string body)
    {
        using var refused = Log.Expect("outside.svg can't be read");
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var call = WasCalledAsync(server);

        var width = Load("outside.svg", (prolog + Svg(body)).Replace("ADDRESS", $"http://{server.LocalEndpoint}")).Width;

        server.Stop();
        Assert.False(await call);
        Assert.Equal((1f, 1), (width, refused.Count));
    }

    [Fact]
    public void References_inside_the_file_are_allowed() => Assert.Equal(64, Load("inside.svg", Svg("""
        <defs><linearGradient id="g"/><path id="p" d="M0 0H8V8Z"/></defs><use xlink:href="#p" fill="url(#g)" style="stroke: url('#g')"/>
        """)).Width);

    /// <summary>Hangs up on a caller, who would otherwise wait for an answer.</summary>
    private static async Task<bool> WasCalledAsync(TcpListener server)
    {
        try
        {
            using var caller = await server.AcceptSocketAsync().ConfigureAwait(false);
            server.Stop();
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    private static SvgImage Load(string name, string text) => new(name, Encoding.UTF8.GetBytes(text));

    private static string Svg(string body) =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 64 64">{body}</svg>""";
}
