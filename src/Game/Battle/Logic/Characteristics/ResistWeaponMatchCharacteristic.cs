using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Characteristics;

/// <param name="ResistId">The kind of damage.</param>
public readonly record struct ResistWeaponMatchParams(string ResistId, IReadOnlyList<string> MatchedEquipment);

/// <summary>Notes which of the hero's things met a resistance or a weakness of this enemy.</summary>
public sealed class ResistWeaponMatchCharacteristic
{
    public List<ResistWeaponMatchParams> ResistsWeaponMatches { get; private set; } = [];
    public List<ResistWeaponMatchParams> WeaknessWeaponMatches { get; private set; } = [];

    public void PopulateResistsWeaponMatches(string effect, in HitInfo info, bool isResist)
    {
        var matches = isResist ? ResistsWeaponMatches : WeaknessWeaponMatches;
        var place = matches.FindIndex(match => match.ResistId == effect);
        if (place < 0)
        {
            matches.Add(new ResistWeaponMatchParams(effect, GetEquipment(effect, info)));
            return;
        }

        var known = matches[place].MatchedEquipment;
        var added = GetEquipment(effect, info).Where(id => !known.Contains(id)).ToArray();
        if (added.Length > 0)
            matches.Add(new ResistWeaponMatchParams(effect, added));
    }

    /// <summary>New lists: a report may still hold the old ones.</summary>
    public void Reset() => (ResistsWeaponMatches, WeaknessWeaponMatches) = ([], []);

    private static IReadOnlyList<string> GetEquipment(string effect, in HitInfo info)
    {
        if (info.ActiveEffectKind == ActiveEffectKind.Empty)
            return info.ProjectileInfo.Projectile?.WeaponInfo?.WeaponId is { } weapon ? [weapon] : [];

        return info.SourceEquipment != null && info.SourceEquipment.TryGetValue(effect, out var carriers) ? carriers : [];
    }
}
