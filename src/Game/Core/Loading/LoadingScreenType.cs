namespace Embermoor.Core.Loading;

public enum LoadingScreenType { Base, Progress, StartBattle, Preloader }
