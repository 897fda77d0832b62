using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public CharacteristicsManager CharacteristicsManager => core.GetManager<CharacteristicsManager>();
    }
}
