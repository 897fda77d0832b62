using Pack;

namespace Game.Tests.Tools;

public sealed class PackTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("pack").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_deleted_language_is_no_longer_packed()
    {
        var (content, target) = (Directory.CreateDirectory(Path.Combine(_folder, "content")).FullName, Path.Combine(_folder, "packed"));
        foreach (var language in new[] { "en", "fr" })
            File.WriteAllText(Path.Combine(content, $"texts.{language}.json"), "{}");
        Documents.Join(content, target);
        Assert.Equal(2, Directory.GetFiles(target, "texts.*").Length);

        File.Delete(Path.Combine(content, "texts.fr.json"));
        Documents.Join(content, target);
        Assert.Equal(["definitions.json", "texts.en.json"], Directory.GetFiles(target).Select(Path.GetFileName).Order());
    }
}
