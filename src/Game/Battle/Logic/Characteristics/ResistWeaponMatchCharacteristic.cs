using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Characteristics;

/// <param name="ResistId">The kind of damage.</param>
public readonly record struct ResistWeaponMatchParams(string ResistId, IReadOnlyList<string> MatchedEquipment);

/// <summary>Records for analytics which of the hero's equipment met a resistance or a weakness of an enemy.</summary>
public sealed class ResistWeaponMatchCharacteristic
{
    public List<ResistWeaponMatchParams> ResistsWeaponMatches { get; private set; } = [];
    public List<ResistWeaponMatchParams> WeaknessWeaponMatches { get; private set; } = [];

    /// <summary>
    /// Records the equipment behind a hit. The first hit of each kind of damage always adds an entry, later ones only if other equipment
    /// was used.
    /// </summary>
    public void PopulateResistsWeaponMatches(string effect, in HitInfo info, bool isResist)
    {
        var matches = isResist ? ResistsWeaponMatches : WeaknessWeaponMatches;
        var equipment = GetEquipment(effect, info);
        var known = matches.Where(match => match.ResistId == effect).SelectMany(match => match.MatchedEquipment);
        if (!matches.Exists(match => match.ResistId == effect) || equipment.Except(known).Any())
            matches.Add(new ResistWeaponMatchParams(effect, [.. equipment.Except(known)]));
    }

    /// <summary>Creates new lists, because an event may still hold the old ones.</summary>
    public void Reset() => (ResistsWeaponMatches, WeaknessWeaponMatches) = ([], []);

    private static IReadOnlyList<string> GetEquipment(string effect, in HitInfo info)
    {
        if (info.ActiveEffectKind == ActiveEffectKind.Empty)
            return info.ProjectileInfo.Projectile?.WeaponInfo?.WeaponId is { } weapon ? [weapon] : [];

        return info.SourceEquipment != null && info.SourceEquipment.TryGetValue(effect, out var carriers) ? carriers : [];
    }
}
