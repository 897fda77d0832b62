using System.Globalization;
using Embermoor.Engine;

namespace Engine.Tests;

public sealed class DeviceTests : IDisposable
{
    private readonly TemporaryFolders _folders = new();

    public void Dispose()
    {
        Device.Reset();
        Log.Close();
        _folders.Dispose();
    }

    [Fact]
    public void The_unique_id_survives_a_restart_and_belongs_to_the_folder()
    {
        var id = Device.UniqueId;
        Device.Reset();
        Assert.Equal(id, Device.UniqueId);

        Device.Reset();
        Folders.Use(_folders.PathOf("other"));
        Assert.NotEqual(id, Device.UniqueId);
    }

    [Theory]
    [InlineData("https://example.org/help?a=b c", "https://example.org/help?a=b%20c")]
    [InlineData("file:///usr/bin/true", "")]
    [InlineData("calc.exe", "")]
    [InlineData("--help", "")]
    public void Only_web_addresses_are_opened(string address, string opened)
    {
        using var refused = Log.Expect("Only web addresses");
        Device.OpenAddress(address);
        Assert.Equal((opened, opened == "" ? 1 : 0), (Device.OpenedAddress, refused.Count));
    }

    [Theory]
    [InlineData("de-AT", Language.German)]
    [InlineData("zh-TW", Language.ChineseTraditional)]
    [InlineData("zh-CN", Language.ChineseSimplified)]
    [InlineData("nb-NO", Language.Norwegian)]
    [InlineData("hr", Language.SerboCroatian)]
    [InlineData("tlh", Language.Unknown)]
    [InlineData("", Language.Unknown)]
    public void The_system_language_is_recognised(string culture, Language language) =>
        Assert.Equal(language, SystemLanguage.Of(new CultureInfo(culture)));

    [Fact]
    public void Under_a_host_numbers_are_written_alike_on_every_machine()
    {
        CultureInfo.DefaultThreadCurrentCulture = new CultureInfo("de-DE");
        Assert.Equal("0,5", $"{0.5}");

        using var host = new HeadlessHost();

        Assert.Equal("0.5", $"{0.5}");
    }

    [Fact]
    public void The_machine_is_described()
    {
        Assert.Contains('.', Device.Version);
        Assert.Equal(PlatformKind.Desktop, Device.Platform);
        Assert.InRange(SystemMemory.Free, 1, SystemMemory.Total);
        Assert.Equal(2048, SystemMemory.ParseAvailable("MemFree:  1 kB\nMemAvailable:     2 kB\n"u8));
        Assert.Null(SystemMemory.ParseAvailable("MemFree:  1 kB\nMemAvailable:     2"u8));
        Assert.True(Device.FreeStorage > 0);
    }
}
