using Embermoor.Meta.TarotCards;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public TaroCardsManager TaroCardsManager => core.GetManager<TaroCardsManager>();
        public TaroDeckManager TaroDeckManager => core.GetManager<TaroDeckManager>();
    }
}
