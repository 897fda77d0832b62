using Embermoor.UI.Windows;

namespace Embermoor.UI.Settings;

/// <summary>The privacy page that ships with the game. A build that names outside services needs a page of its own.</summary>
public sealed class PrivacyWindow : FramedPopUp;
