namespace Embermoor.UI.Tutorial.Conditions;

public sealed class ConditionClickObjectData : ConditionBaseData
{
    public string ObjectName { get; set; } = "";
    public override bool IsNullOrEmpty => ObjectName.Length == 0;

    public override bool CheckCondition(ConditionContext context) => context.Tutorial.ClickedObject == ObjectName;
}

/// <summary>True while the pointer is over the button.</summary>
public sealed class ConditionButtonSelectedData : ConditionBaseData
{
    public string ButtonName { get; set; } = "";
    public override bool IsNullOrEmpty => ButtonName.Length == 0;

    public override bool CheckCondition(ConditionContext context) => context.Tutorial.SelectedObject == ButtonName;
}

/// <summary>True if one of the listed windows is the topmost one.</summary>
public sealed class ConditionActiveWindowData : ConditionBaseData
{
    public List<string> WindowsName { get; set; } = [];
    public override bool IsNullOrEmpty => WindowsName.Count == 0;

    public override bool CheckCondition(ConditionContext context) => WindowsName.Contains(context.Tutorial.ActiveWindow);
}

public sealed class ConditionActiveGameObjectData : ConditionBaseData
{
    public List<string> GameObjectNames { get; set; } = [];
    public override bool IsNullOrEmpty => GameObjectNames.Count == 0;

    public override bool CheckCondition(ConditionContext context) => context.Tutorial.ActiveGameObjects.Any(GameObjectNames.Contains);
}

public sealed class ConditionCanUseHudMapTeleportData : ConditionBaseData
{
    public bool CanUse { get; set; }

    public override bool CheckCondition(ConditionContext context) => context.Tutorial.CanUseHubTeleport == CanUse;
}
