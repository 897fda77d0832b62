using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Where the hero of a new run lands. A chapter has one.</summary>
public sealed class PlayerStartPoint : Component;

/// <summary>Where the hero appears after his death. A chapter has one.</summary>
public sealed class PlayerRespawnPoint : Component;
