using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Makes status effects from their definitions.</summary>
public sealed class ActiveEffectsManager : Manager
{
    private readonly EntityLookup<ActiveEffectData> _definitions;
    private readonly Dictionary<ActiveEffectKind, string> _idByKind = [];

    public ActiveEffectsManager(IStateProvider state, ILog log, EventManager eventManager, CommonData definitions)
        : base(state, log, eventManager)
    {
        _definitions = definitions.ActiveEffects;
        foreach (var data in _definitions)
            _idByKind.TryAdd(data.Kind, data.ID);
    }

    public ActiveEffectData? GetData(string id) => _definitions.TryGetValue(id, out var data) ? data : null;

    /// <summary>Fails for an id without a definition.</summary>
    public ActiveEffect GetEffect(string id) => ActiveEffectBuilder.CreateInstance(_definitions[id]);

    public void ApplyEffectById(string id, IEffectReceiver damageReceiver, IEffectApplier? applier,
        BaseProjectileDamageCharacteristic projectileDamageCharacteristic) =>
        GetEffect(id).Apply(damageReceiver, applier, projectileDamageCharacteristic);

    /// <summary>Fails for an id without a definition.</summary>
    public ActiveEffectKind GetByID(string id) => _definitions[id].Kind;

    /// <summary>Empty for a kind without a definition.</summary>
    public string GetIdByKind(ActiveEffectKind kind) => _idByKind.GetValueOrDefault(kind, "");
}

public sealed class ActiveEffectBuilder : InstancesBuilder<ActiveEffectKind, ActiveEffect, ActiveEffectData>;
