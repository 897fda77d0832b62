using System.Net;
using System.Text;
using Embermoor.Engine;
using WebRequest = Embermoor.Engine.WebRequest;

namespace Engine.Tests;

public sealed class WebRequestTests : IDisposable
{
    private readonly TemporaryFolders _folders = new();
    private readonly HttpListener _server = new();
    private readonly string _address;

    public WebRequestTests()
    {
        _address = $"http://127.0.0.1:{FreePort()}/";
        _server.Prefixes.Add(_address);
        _server.Start();
    }

    public void Dispose()
    {
        WebRequest.Fake = null;
        _server.Close();
        _folders.Dispose();
    }

    [Fact]
    public async Task A_page_arrives_as_text_or_straight_in_a_file()
    {
        var path = _folders.PathOf("bundles/enemies_12");
        using var page = WebRequest.Get(_address, 20);
        await Reply(200, "moor");
        await page;
        using var file = WebRequest.GetFile(_address, path, maxBytes: 6, 20);
        await Reply(200, "bundle");
        await file;

        Assert.Equal((WebResult.Success, "moor", 4, 1f), (page.Result, page.Text, page.ReceivedBytes, page.Progress));
        Assert.Equal("bundle", File.ReadAllText(path));
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(path)!));
    }

    [Fact]
    public async Task An_error_page_never_replaces_a_good_file()
    {
        var path = _folders.PathOf("list.json");
        File.WriteAllText(path, "good");
        using var request = WebRequest.GetFile(_address, path, maxBytes: 6, 20);
        await Reply(404, "not here");
        await request;

        Assert.Equal(WebResult.ProtocolError, request.Result);
        Assert.Contains("404", request.Error);
        Assert.Equal("good", File.ReadAllText(path));
    }

    [Fact]
    public async Task An_answer_too_large_for_memory_is_cut_off()
    {
        using var request = WebRequest.Get(_address, 20);
        var response = (await _server.GetContextAsync()).Response;
        response.SendChunked = true;
        // Blocking: the listener's asynchronous writes leave unobserved failures behind when the game hangs up.
        Record.Exception(() => response.OutputStream.Write(new byte[40_000_000]));
        await request;
        response.Abort();

        Assert.Equal(WebResult.DataProcessingError, request.Result);
        Assert.InRange(request.ReceivedBytes, 0, WebRequest.MaxBytesInMemory);
    }

    [Fact]
    public async Task A_silent_server_ends_in_a_timeout()
    {
        using var request = WebRequest.Get(_address, timeLimit: 1);
        await request;
        Assert.Equal((WebResult.ConnectionError, "Request timeout"), (request.Result, request.Error));
    }

    [Theory]
    [InlineData("file:///etc/hostname")]
    [InlineData("file:///CONTENT/../Engine.Tests.dll")]
    [InlineData("file:///CONTENT/%2e%2e/Engine.Tests.dll")]
    [InlineData("ftp://example.org/a")]
    [InlineData("moor")]
    public async Task Other_addresses_are_refused(string url)
    {
        using var request = WebRequest.Get(url.Replace("/CONTENT", new Uri(Folders.Content).AbsolutePath));
        await request;
        Assert.Equal(WebResult.DataProcessingError, request.Result);
        Assert.Empty(request.Bytes);
    }

    [Fact]
    public void A_stalled_download_can_be_aborted()
    {
        WebRequest.Fake = request => request.Report(25, 100);
        using var request = WebRequest.Get("https://example.org/");
        Assert.Equal((false, 0.25f), (request.IsDone, request.Progress));

        request.Abort();
        request.Answer("too late");
        Assert.Equal((true, WebResult.ConnectionError, ""), (request.IsDone, request.Result, request.Text));
    }

    private async Task Reply(int status, string text)
    {
        var context = await _server.GetContextAsync();
        context.Response.StatusCode = status;
        context.Response.ContentLength64 = text.Length;
        context.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
    }

    private static int FreePort()
    {
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
