namespace Embermoor.Core.Startup;

/// <summary>How much each step of the start-up adds to the loading bar, in percent.</summary>
public static class LoadingWeights
{
    public const int StartPostInitWeight = 10;
    public const int InitCoreLogicWeight = 20;
    public const int CoreSceneWeight = 25;
    public const int ChapterSceneLoadWeight = 15;
    public const int ChapterRoomsLoadWeight = 15;
}
