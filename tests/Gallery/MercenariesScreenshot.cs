using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Mercenaries.Field;
using Harness;

namespace Gallery;

/// <summary>In the real game: a chapter's mercenary before and after he is hired, on his round, and at the altar.</summary>
internal static class MercenariesScreenshot
{
    private const int Level = 46;

    public static void Save(string folder, string chapter)
    {
        Directory.CreateDirectory(folder);
        using var host = GalleryHost.OpenHidden(1280, 720);
        host.Finish(Visit.Begin($"{chapter}@{Level}"));
        var (game, spot) = (GameCore.Instance, Scenes.Find<MercenaryController>()!);
        var camera = Camera.Main!;
        GoTo(spot.Transform.Position, new Vector3(3.4f, 0, 0));
        Save("for_hire", afterFrames: 1);

        game.Hire(spot.MercenaryId, 1);
        game.FillMercenaryBags();
        game.Hire(spot.MercenaryId, 2);
        for (var i = 1; i <= 3; i++)
            Save($"patrol{i}", afterFrames: 70);

        game.Hire(spot.MercenaryId, 5);
        game.EventManager.PushEvent(new LevelChangedEvent(Level, Level));
        GoTo(MercenaryAltarController.Instance.Transform.Position, new Vector3(8, 0, 1));
        Save("altar", afterFrames: 1);

        void GoTo(Vector3 place, Vector3 heroOffset)
        {
            host.Finish(Visit.GoTo(place + heroOffset));
            camera.Transform.Position = place + new Vector3(1, 16, -8);
        }

        // Drawing is slow, so only the last frames are drawn.
        void Save(string name, int afterFrames)
        {
            camera.Enabled = false;
            host.RunFrames(afterFrames);
            camera.Enabled = true;
            host.RunFrames(3);
            host.SaveScreenshot(Path.Combine(folder, $"{chapter}_{name}.png"));
        }
    }
}
