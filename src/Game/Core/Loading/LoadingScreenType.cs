namespace Embermoor.Core.Loading;

/// <summary>What the loading screen shows. Only Progress has a progress bar.</summary>
public enum LoadingScreenType { Base, Progress, StartBattle, Preloader }
