using System.IO.Compression;
using Embermoor.Engine;

namespace Engine.Tests;

public sealed class ArchiveSourceTests : IDisposable
{
    private readonly TemporaryFolders _folders = new();

    public void Dispose() => _folders.Dispose();

    [Fact]
    public void A_bundle_reads_like_the_folder_it_was_made_from_even_after_its_file_is_gone()
    {
        var path = Pack("""{ "name": "enemies", "assets": ["Battle/Wolf.xml"] }""", ("Battle/Wolf.xml", "<Object />"));
        var bundle = ArchiveSource.Open(path, Crc32.Of(File.ReadAllBytes(path)))!;
        File.Delete(path);

        Assert.Equal("enemies", bundle.Name);
        Assert.Equal(["Battle/Wolf.xml"], bundle.Paths);
        Assert.Equal("<Object />"u8, bundle.Read("Battle/Wolf.xml"));
    }

    [Fact]
    public void Things_from_a_bundle_live_until_it_is_closed_for_good()
    {
        using var host = new HeadlessHost();
        var bundle = Bundle.Open(Pack("""{ "name": "folk", "assets": ["Elder.xml", "Inn.xml"], "scenes": true }""",
            ("Elder.xml", "<Object base=\"@Smith\" />"), ("Inn.xml", "<Scene><Object template=\"@Elder\" /></Scene>")))!;

        var elder = host.Wait(bundle.LoadAsync<Template>("Elder"))!;
        Assert.Equal("Elder", host.Wait(Scenes.Load("Inn")).Roots[0].Name);
        Assert.Null(bundle.Load<Template>("Smith"));

        bundle.Close();
        Assert.True(elder.Exists());
        Assert.Throws<ArgumentException>(() => host.Wait(Scenes.Load("Inn")));
        bundle.Close(destroy: true);
        Assert.False(elder.Exists());
        Assert.True(Content.Load<Template>("Smith").Exists());
    }

    [Fact]
    public void A_damaged_bundle_is_not_opened()
    {
        var path = Pack("""{ "name": "enemies", "assets": ["Wolf.xml"] }""");
        Assert.Null(ArchiveSource.Open(path));

        path = Pack("""{ "name": "enemies", "assets": [] }""");
        Assert.NotNull(ArchiveSource.Open(path));
        Assert.Null(ArchiveSource.Open(path, crc: 1));
        Assert.Null(ArchiveSource.Open(_folders.PathOf("missing")));
    }

    [Fact]
    public void A_small_bundle_cannot_unpack_to_a_huge_file()
    {
        var bundle = ArchiveSource.Open(Pack("""{ "name": "bomb", "assets": ["Big.xml"] }""", ("Big.xml", new string(' ', 40_000_000))))!;

        Assert.Throws<InvalidDataException>(() => bundle.Read("Big.xml"));
    }

    [Fact]
    public void The_checksum_is_the_usual_one() => Assert.Equal(0xCBF43926, Crc32.Of("123456789"u8));

    private string Pack(string list, params (string Name, string Text)[] files)
    {
        var path = _folders.PathOf("bundle");
        File.Delete(path);
        using var zip = ZipFile.Open(path, ZipArchiveMode.Create);
        foreach (var (name, text) in files.Append((ArchiveSource.ListName, list)))
        {
            using var writer = new StreamWriter(zip.CreateEntry(name).Open());
            writer.Write(text);
        }

        return path;
    }
}
