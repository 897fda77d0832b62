using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

public sealed class SpriteResource : ResourceItem<Picture>;

/// <summary>Icons by id.</summary>
public sealed class IconsResources : CommonResources<SpriteResource, Picture>;

public sealed class BattlePassIconResource : ResourceItem<Picture>;

/// <summary>Icons of the battle pass by id.</summary>
public sealed class BattlePassIconResources : CommonResources<BattlePassIconResource, Picture>;
