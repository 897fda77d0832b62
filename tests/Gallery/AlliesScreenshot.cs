using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Resources.Spawning;
using Harness;

namespace Gallery;

/// <summary>In the real game: the pets and the summons in a fight, and the breakable things of all lands in rows.</summary>
internal static class AlliesScreenshot
{
    private static readonly Vector3 Field = new(2, 0, 42);

    private static PlayerController Hero => EnemiesManager.Instance.Hero;

    public static void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        using var host = GalleryHost.OpenHidden(1280, 720);
        host.Finish(Visit.Begin("chapter_1"));
        host.Finish(Visit.GoTo(Field));
        Camera.Main!.Transform.Position = Field + new Vector3(0, 11.5f, -6);
        foreach (var point in Scenes.FindAll<EnemySpawnPoint>())
            point.Object.Destroy();
        RemoveEnemies();

        foreach (var place in new Vector3[] { new(-4.5f, 0, -3), new(5, 0, -2), new(7, 0, -2.8f) })
        {
            var spawning = EnemiesManager.Instance.SpawnAsync("wolf", Field + place, 1000);
            host.Finish(spawning);
            spawning.Result.ToggleFreeze(true);
        }

        Wear("tawny_owl_common", "ember_drake_common");
        SaveSeries(host, folder, "owl_drake");
        Wear("grave_cat_common", "will_o_wisp_common");
        SaveSeries(host, folder, "cat_wisp");

        string[] summons = ["Clone_01", "Clone_02", "Clone_03", "ShadowClone", "Clone_04", "Clone_05"];
        for (var i = 0; i < summons.Length; i++)
        {
            var place = Field + new Vector3(i * 2.4f - 6, 0, i % 2 + 2.2f);
            EnvironmentEffectMetaController.Instance.SpawnPet(summons[i], Hero.Character, Hero, place, duration: 20, spawnDelay: 0.25f * i);
        }

        SaveSeries(host, folder, "summons");

        EnvironmentEffectMetaController.Instance.ReturnAll();
        RemoveEnemies();
        Hero.Set(Field + new Vector3(0, 0, -20));
        ShowBreakables(host);
        host.RunFrames(40);
        host.SaveScreenshot(Path.Combine(folder, "breakables.png"));

        string[] breaks = ["WoodChips", "Splinters", "Shards", "Leaves", "TreasureBurst", "BarrelBlast"];
        for (var i = 0; i < breaks.Length; i++)
            EnvironmentEffectMetaController.Instance.SpawnParticle(breaks[i], Field + new Vector3(i * 2.6f - 7, 0, 1), Quaternion.Identity);
        host.RunFrames(14);
        host.SaveScreenshot(Path.Combine(folder, "breaks.png"));
    }

    private static void RemoveEnemies()
    {
        foreach (var enemy in EnemiesManager.Instance.Enemies.ToArray())
            enemy.DisableAndReturnToPool();
    }

    private static void Wear(string left, string right)
    {
        GameCore.Instance.Wear(left, EquipmentPlace.PetLeft);
        GameCore.Instance.Wear(right, EquipmentPlace.PetRight);
    }

    private static void SaveSeries(DesktopHost host, string folder, string name)
    {
        var camera = Camera.Main!;
        camera.Enabled = false;
        host.RunFrames(95);
        camera.Enabled = true;
        for (var i = 1; i <= 8; i++)
        {
            host.RunFrames(12);
            host.SaveScreenshot(Path.Combine(folder, $"{name}{i}.png"));
        }
    }

    private static void ShowBreakables(DesktopHost host)
    {
        const int InRow = 9;
        var game = GameCore.Instance;
        foreach (var chapter in game.ChaptersManager.GetChapterIds())
            host.Finish(game.SceneManager.TryFetchChapterAsync(chapter));
        var factory = new AssetItemsSpawnFactory();
        var kinds = game.BreakableObjectManager.AllData.DistinctBy(data => data.PrefabID).ToList();
        for (var i = 0; i < kinds.Count; i++)
        {
            var spawning = factory.SpawnAsync(kinds[i].PrefabID);
            host.Finish(spawning);
            spawning.Result!.Transform.Position = Field + new Vector3(i % InRow * 1.8f - 7.2f, 0, 4.2f - i / InRow * 2.1f);
        }
    }
}
