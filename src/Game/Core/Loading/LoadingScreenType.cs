namespace Embermoor.Core.Loading;

/// <summary>
/// What the loading screen shows besides its picture and text. Base: nothing. Progress: the progress bar. StartBattle and Preloader: an
/// icon.
/// </summary>
public enum LoadingScreenType { Base, Progress, StartBattle, Preloader }
