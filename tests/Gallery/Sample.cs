using System.Numerics;
using Embermoor.Battle.UI.Windows;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Events;
using Embermoor.UI.Kit;
using Embermoor.UI.Windows;

namespace Gallery;

/// <summary>Shows scenes and windows as players see them, filled with sample data.</summary>
internal static class Sample
{
    /// <summary>Scenes of the game stand without the game in them; the first one is the game.</summary>
    public static async Task ShowScene(string name)
    {
        var objects = (Content.Load<SceneFile>(name) ?? throw new ArgumentException($"There is no scene \"{name}\".")).Objects;
        if (Has<GameCore>(objects))
        {
            await StartGame();
            return;
        }
        if (objects.Exists(o => o.GetAllInChildren<Component>(inactiveToo: true).Exists(c => c.GetType().Assembly == typeof(Sample).Assembly)))
        {
            await Scenes.Load(name);
            return;
        }
        objects.ForEach(o => GalleryItem.ShowBare(o));
        if (Camera.Main == null)
            new SceneObject("Camera").Add<Camera>().Transform.SetPositionAndRotation(new Vector3(0, 16, -9.7f), Rotations.FromAngles(new Vector3(58.8f, 0, 0)));
    }

    public static async Task ShowWindow(string name, Language? language = null)
    {
        var template = Content.Load<Template>(name)!;
        if (template.Root.GetAllInChildren<Component>(inactiveToo: true).Exists(c => c.GetType().Assembly == typeof(GameCore).Assembly))
        {
            await StartGame();
            if (language is { } chosen)
                GameCore.Instance.Localization.SwitchLanguage(chosen);
        }
        var shown = Open(template);
        foreach (var dropdown in shown.GetAllInChildren<Dropdown>())
            dropdown.AddOptions(["Low", "Normal", "High", "Ultra"]);
    }

    /// <summary>What the game shows already is not built a second time.</summary>
    private static SceneObject Open(Template template)
    {
        if (template.Root.Get<BattleWindow>() is { } window)
        {
            GameCore.Instance.BattleManager.Progression.AddExperience(500);
            GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent((IWindowData)Activator.CreateInstance(window.DataType)!));
            return template.Root;
        }

        if (Scenes.Loaded.SelectMany(scene => scene.Roots).FirstOrDefault(root => root.Name == template.Name) is { } there)
            return there;

        var shown = template.Spawn(template.Root.Get<Canvas>() == null ? Canvas.Make("Sample").Object : null);
        shown.Active = true;
        shown.Get<PopUpWindow>()?.ShowRequest();
        return shown;
    }

    public static async Task StartGame()
    {
        await Scenes.Load(ConstDefaults.SceneName.AppStart);
        await Frame.Until(() => Scenes.Find<LoadingScreenController>() == null);
    }

    public static bool Has<T>(List<SceneObject> objects) where T : class => objects.Exists(o => o.GetInChildren<T>(inactiveToo: true) != null);
}
