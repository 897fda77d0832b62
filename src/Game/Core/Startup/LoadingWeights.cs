namespace Embermoor.Core.Startup;

/// <summary>What each step adds to the loading bar, in percent.</summary>
public static class LoadingWeights
{
    public const int StartPostInitWeight = 10;
    public const int InitCoreLogicWeight = 20;
    public const int CoreSceneWeight = 25;
    public const int ChapterSceneLoadWeight = 15;
    public const int ChapterRoomsLoadWeight = 15;
}
