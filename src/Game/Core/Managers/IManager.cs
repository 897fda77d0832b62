namespace Embermoor.Core.Managers;

/// <summary>A class that owns rules. Every one is found, created once and kept by <see cref="CoreLogicManager"/>.</summary>
public interface IManager;

/// <summary>Set up once during start-up, after all managers exist.</summary>
public interface ISetup
{
    void Setup();
}

/// <summary>Ticked once a frame; all get the same time.</summary>
public interface ITickable
{
    void Tick(Timestamp now);
}
