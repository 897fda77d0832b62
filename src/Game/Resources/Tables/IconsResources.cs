using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

public sealed class SpriteResource : ResourceItem<VectorImage>;

/// <summary>Icons by id.</summary>
public sealed class IconsResources : CommonResources<SpriteResource, VectorImage>;

public sealed class BattlePassIconResource : ResourceItem<VectorImage>;

/// <summary>Icons of the battle pass by id.</summary>
public sealed class BattlePassIconResources : CommonResources<BattlePassIconResource, VectorImage>;
