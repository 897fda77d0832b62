namespace Embermoor.Battle.Logic.Characteristics;

public sealed class ExperienceCharacteristic
{
    /// <summary>Factor on the experience of all loot.</summary>
    public float SmartLevel { get; set; } = 1;
}
