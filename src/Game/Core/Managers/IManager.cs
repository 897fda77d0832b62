namespace Embermoor.Core.Managers;

/// <summary>
/// A manager: a class with the rules of one feature. <see cref="CoreLogicManager"/> finds all managers and creates each one once.
/// </summary>
public interface IManager;

/// <summary>A manager that is set up once during the start, when all managers have been created.</summary>
public interface ISetup
{
    void Setup();
}

/// <summary>A manager that is updated once per frame. All managers get the same time.</summary>
public interface ITickable
{
    void Tick(Timestamp now);
}
