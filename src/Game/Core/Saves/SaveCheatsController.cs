using Embermoor.Engine;

namespace Embermoor.Core.Saves;

/// <summary>Developers' switches to start the game with a new save or with the backup. They stay on after a restart.</summary>
public static class SaveCheatsController
{
    private const string ResetSaveCheatKey = "ResetSaveCheat_Enabled";
    private const string LoadBackupSave = "LoadBackupSave_Enabled";

    public static bool ResetSaveOnStartCheatActivity
    {
        get => Preferences.GetInt(ResetSaveCheatKey) != 0;
        set => Preferences.SetInt(ResetSaveCheatKey, value ? 1 : 0);
    }

    public static bool UseBackupSaveOnStartCheatActivity
    {
        get => Preferences.GetInt(LoadBackupSave) != 0;
        set => Preferences.SetInt(LoadBackupSave, value ? 1 : 0);
    }
}
