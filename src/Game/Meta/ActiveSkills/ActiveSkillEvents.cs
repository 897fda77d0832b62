using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.ActiveSkills;

public readonly record struct ActiveSkillUsedEvent(string ItemID, Rarity Rarity, int UpgradeLevel) : IEvent;
