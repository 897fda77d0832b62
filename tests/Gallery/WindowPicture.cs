using Embermoor.Battle.UI.Windows;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Events;
using Embermoor.UI.Kit;

namespace Gallery;

/// <summary>A window with sample data, drawn without being shown.</summary>
internal static class WindowPicture
{
    public static void Save(string window, string file, string size, Language? language)
    {
        var sides = Array.ConvertAll(size.Split('x'), int.Parse);
        using var host = new DesktopHost(new DesktopOptions { IsHidden = true, Size = (sides[0], sides[1]), Data = Directory.CreateTempSubdirectory("gallery-").FullName });
        ContentTypes.Add(typeof(WindowPicture).Assembly);
        ContentTypes.Add(typeof(GameCore).Assembly);
        var template = Content.Load<Template>(window)!;
        if (template.Root.GetBelow<LocalizationText>(inactiveToo: true) != null)
            StartGame(host, language);

        var shown = Show(template);
        foreach (var dropdown in shown.GetAllBelow<Dropdown>())
            dropdown.AddOptions(["Low", "Normal", "High", "Ultra"]);
        foreach (var list in shown.GetAllBelow<ScrollView>())
            for (var i = 1; i <= 20; i++)
                Content.Load<Template>("PlainButton")!.Spawn(list.Content!.Object).GetBelow<Label>()!.Text = $"Chapter {i}";
        host.RunFrames(90);
        host.SavePicture(file);
    }

    /// <summary>What the game shows already is not built a second time.</summary>
    private static SceneObject Show(Template template)
    {
        if (template.Root.Get<BattleWindow>() is { } window)
        {
            GameCore.Instance.BattleManager.Progression.AddExperience(500);
            GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent((IWindowData)Activator.CreateInstance(window.DataType)!));
            return template.Root;
        }

        if (Scenes.Loaded.SelectMany(scene => scene.Roots).FirstOrDefault(root => root.Name == template.Name) is { } there)
            return there;

        var shown = template.Spawn();
        shown.Get<PopUpWindow>()?.ShowRequest();
        return shown;
    }

    /// <summary>Windows of the game show what its managers know.</summary>
    private static void StartGame(DesktopHost host, Language? language)
    {
        Scenes.Load(ConstDefaults.SceneName.AppStart).Forget();
        do
            host.RunFrames(10);
        while (Scenes.Find<LoadingScreenController>() != null);
        if (language is { } chosen)
            GameCore.Instance.Localization.SwitchLanguage(chosen);
    }
}
