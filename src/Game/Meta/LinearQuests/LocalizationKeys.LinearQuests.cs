namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class LinearQuests
    {
        public const string Outgrown = "LinearQuest_outgrown";
    }
}
