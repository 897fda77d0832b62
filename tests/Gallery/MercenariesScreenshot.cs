using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Events;
using Embermoor.Meta.Mercenaries.Field;
using Harness;

namespace Gallery;

/// <summary>In the real game: a chapter's mercenary before and after he is hired, on his round, and at the altar.</summary>
internal static class MercenariesScreenshot
{
    public static void Save(string folder, string chapter)
    {
        Directory.CreateDirectory(folder);
        using var host = GalleryHost.OpenHidden(1280, 720);
        host.Finish(Visit.Begin($"{chapter}@46"));
        var (game, spot) = (GameCore.Instance, Scenes.Find<MercenaryController>()!);
        host.Finish(Visit.GoTo(spot.Transform.Position + new Vector3(3.2f, 0, 0)));
        Shoot("for_hire", 10);

        game.Hire(spot.MercenaryId, 1);
        game.FillMercenaryBags();
        game.Hire(spot.MercenaryId, 2);
        for (var i = 1; i <= 6; i++)
            Shoot($"patrol{i}", 26);

        game.Hire(spot.MercenaryId, 5);
        game.EventManager.PushEvent(new LevelChangedEvent(46, 46));
        host.Finish(Visit.GoTo(MercenaryAltarController.Instance.Transform.Position + new Vector3(4, 0, 1.5f)));
        Shoot("altar", 20);

        void Shoot(string name, int afterFrames)
        {
            for (var i = 0; i < afterFrames; i++)
            {
                EnemiesManager.Instance.Hero.SetFullHealth();
                host.RunFrames(1);
            }

            host.SaveScreenshot(Path.Combine(folder, $"{chapter}_{name}.png"));
        }
    }
}
