using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit;

namespace Gallery;

/// <summary>A window with sample data, drawn without being shown.</summary>
internal static class WindowPicture
{
    public static void Save(string window, string file, string size)
    {
        var sides = Array.ConvertAll(size.Split('x'), int.Parse);
        using var host = new DesktopHost(new DesktopOptions { IsHidden = true, Size = (sides[0], sides[1]), Data = Directory.CreateTempSubdirectory("gallery-").FullName });
        ContentTypes.Add(typeof(WindowPicture).Assembly);
        ContentTypes.Add(typeof(GameCore).Assembly);
        var template = Content.Load<Template>(window)!;
        if (template.Root.GetBelow<LocalizationText>(inactiveToo: true) != null)
            StartGame(host);

        var shown = template.Spawn();
        shown.Get<PopUpWindow>()?.ShowRequest();
        foreach (var dropdown in shown.GetAllBelow<Dropdown>())
            dropdown.AddOptions(["Low", "Normal", "High", "Ultra"]);
        foreach (var list in shown.GetAllBelow<ScrollView>())
            for (var i = 1; i <= 20; i++)
                Content.Load<Template>("PlainButton")!.Spawn(list.Content!.Object).GetBelow<Label>()!.Text = $"Chapter {i}";
        host.RunFrames(30);
        host.SavePicture(file);
    }

    /// <summary>Windows of the game show what its managers know.</summary>
    private static void StartGame(DesktopHost host)
    {
        Scenes.Load(ConstDefaults.SceneName.AppStart).Forget();
        do
            host.RunFrames(10);
        while (Scenes.Find<LoadingScreenController>() != null);
    }
}
