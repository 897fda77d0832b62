using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Resources.Pools;

public readonly record struct SpawnPoint(Vector3 Position, SceneObject? Parent = null);
