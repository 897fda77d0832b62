namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static partial class Meta
    {
        public static class Talents
        {
            public const string UpgradeLocalizeKey = "Window_talents_upgrade";
            public const string MaxLocalizeKey = "Window_talents_max";
            public const string NotLearnedLocalizeKey = "Window_talents_not_learned";
            public const string NotLearnedInfoHeadLocalizeKey = "Window_talents_not_learned_info_head";
        }
    }
}
