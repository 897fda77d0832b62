using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Rewards.Chests;

/// <summary>The pictures of each chest, from closed to open. A chest that isn't listed looks like the first.</summary>
public sealed class ChestLooks : Asset
{
    public List<ChestLook> Looks { get; set; } = [];

    public List<VectorImage> GetFrames(string chestId) => (Looks.Find(look => look.ChestIds.Contains(chestId)) ?? Looks[0]).Frames;
}

[Content]
public sealed class ChestLook
{
    public List<string> ChestIds { get; set; } = [];
    public List<VectorImage> Frames { get; set; } = [];
}
