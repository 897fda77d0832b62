using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

public sealed class SpriteResource : ResourceItem<Picture>;

/// <summary>Icons by id.</summary>
public sealed class IconsResources : CommonResources<SpriteResource, Picture>;
