using Embermoor.Services.Platform;
using Embermoor.Services.Platform.Haptics;
using Embermoor.Services.Platform.Rating;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public HapticManager HapticManager => core.GetManager<HapticManager>();
        public QualityManager QualityManager => core.GetManager<QualityManager>();
        public RateUsManager RateUsManager => core.GetManager<RateUsManager>();
    }
}
