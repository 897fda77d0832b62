using Embermoor.Core.Graphics;
using Embermoor.Engine;
using R3;

namespace Embermoor.Core.Loading;

/// <summary>Names that code and content share.</summary>
public static class ConstDefaults
{
    public static class SceneName
    {
        public const string AppStart = "AppStart";

        /// <summary>The scene with the objects that all chapters share. Each chapter's own scene is loaded on top of it.</summary>
        public const string Core = "Core";

        /// <summary>The scene of each chapter, in the order in which they are played.</summary>
        public static readonly OrderedDictionary<string, string> ChapterNames = new()
        {
            ["chapter_1"] = "Chapter_1",
            ["chapter_2"] = "Chapter_2",
            ["chapter_3"] = "Chapter_3",
            ["chapter_4"] = "Chapter_4",
            ["chapter_5"] = "Chapter_5",
            ["chapter_6"] = "Chapter_6",
        };

        /// <summary>The hero's level at which the game starts to download a chapter in advance, by the chapter's id.</summary>
        public static readonly Dictionary<string, int> CoreResourcesByChapterToLevelPreload = new()
        {
            ["chapter_2"] = 16,
            ["chapter_3"] = 30,
        };
    }

    public static class AnimatorKeys
    {
        public const string MoveSpeedValueKey = "move_speed";
        public const string HitTriggerKey = "on_hit";
        public const string AttackTriggerKey = "on_attack";
        public const string DieFlagKey = "is_dead";
        public const string SpawnFlagKey = "is_spawned";
        public const string GroundedFlagKey = "is_grounded";
        public const string BoostFlagKey = "is_boost";
        public const string LobbyKey = "is_lobby";
    }

    public static class Controls
    {
        /// <summary>Emits when Escape goes down while the listener is in the topmost open layer.</summary>
        public static Observable<Unit> ClickBackButton(Component listener) => BackKey.For(listener);
    }

    public static class KeyboardInput
    {
        public const string HorizontalAxis = "Horizontal";
        public const string VerticalAxis = "Vertical";
    }

    public static class Saves
    {
        public const string DownloadsCacheFolder = "DownloadedFilesCache";
        public const string FileExtension = ".bin";
        public const string TimeSaveKey = "localSaveTime";
    }

    public static class Ads
    {
        public const string PlayerPrefsIsPayingKey = "is_paying_user";
    }

    public static class Settings
    {
        public const string QualitySettingLowKey = "Window_setting_quality_low";
        public const string QualitySettingNormalKey = "Window_setting_quality_normal";
        public const string QualitySettingHighKey = "Window_setting_quality_high";
        public const string QualitySettingUltraKey = "Window_setting_quality_ultra";

        public static string GetQualitySettingKey(QualitySetting quality) => quality switch
        {
            QualitySetting.Low => QualitySettingLowKey,
            QualitySetting.Normal => QualitySettingNormalKey,
            QualitySetting.High => QualitySettingHighKey,
            QualitySetting.Ultra => QualitySettingUltraKey,
            _ => "",
        };
    }

    /// <summary>Rich text tags for small icons within texts.</summary>
    public static class Sprites
    {
        public const string CurrencySoftSmall = "<sprite name=Crystal_Small>";
        public const string Ads = "<sprite name=AD>";
        public const string CurrencyHardSmall = "<sprite name=Gold_Small>";
        public const string KeyRich = "<sprite name=rich_key>";
        public const string KeyOld = "<sprite name=old_key>";
    }
}
