namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class RewardBubble
    {
        public const string Unavailable = "RewardBubble_unavailable";
    }
}
