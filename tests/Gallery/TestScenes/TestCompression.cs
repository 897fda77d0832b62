using Embermoor.Engine;

namespace Gallery.TestScenes;

/// <summary>Marks the place in a test scene where a model or texture is put to be compared. It has no behaviour.</summary>
public sealed class TestCompression : Component;
