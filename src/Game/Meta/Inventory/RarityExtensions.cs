using System.Text.RegularExpressions;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Meta.Inventory;

public static class RarityExtensions
{
    private static readonly string[] Ids = Enum.GetNames<Rarity>();
    private static readonly string[] UnderscoredIds = [.. Ids.Select(EquipmentDataConverter.ConvertRarityToString)];

    public static string GetRarityId(this Rarity rarity) => Ids[(int)rarity];

    /// <summary>The rarity as the ending of an item id: "enchanted_epic" for <see cref="Rarity.EnchantedEpic"/>.</summary>
    public static string GetRarityUnderscoredId(this Rarity rarity) => UnderscoredIds[(int)rarity];
}

/// <summary>Converts rarities and item ids to the form in which analytics events contain them, and translates rarities.</summary>
public static partial class EquipmentDataConverter
{
    public static string ConvertRarityToString(string rarity) => WordStart().Replace(rarity, "_").ToLowerInvariant();

    public static string GetItemIDWithoutRarityExtension(string id, string rarity) =>
        id.Replace("_" + ConvertRarityToString(rarity), "", StringComparison.Ordinal);

    [GeneratedRegex("(?<=[^A-Z])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])|(?<=[A-Za-z])(?=[^A-Za-z])")]
    private static partial Regex WordStart();

    public static string GetTranslation(this LocalizationManager texts, Rarity rarity) =>
        texts.GetTranslation(LocalizationKeys.Meta.Inventory.RarityKey(rarity));

    public static void Translate(this LocalizationManager texts, Label label, Rarity rarity) => label.Text = texts.GetTranslation(rarity);
}
