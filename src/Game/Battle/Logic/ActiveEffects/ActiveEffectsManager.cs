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

    /// <summary>Creates the status effect with this id. Throws if no definition has the id.</summary>
    public ActiveEffect GetEffect(string id) => ActiveEffectBuilder.CreateInstance(_definitions[id]);

    public void ApplyEffectById(string id, IEffectReceiver damageReceiver, IEffectApplier? applier,
        BaseProjectileDamageCharacteristic projectileDamageCharacteristic) =>
        GetEffect(id).Apply(damageReceiver, applier, projectileDamageCharacteristic);

    /// <summary>The kind of the status effect with this id. Throws if no definition has the id.</summary>
    public ActiveEffectKind GetByID(string id) => _definitions[id].Kind;

    /// <summary>The id of the status effect of this kind. Empty if no definition has the kind.</summary>
    public string GetIdByKind(ActiveEffectKind kind) => _idByKind.GetValueOrDefault(kind, "");
}

public sealed class ActiveEffectBuilder : InstancesBuilder<ActiveEffectKind, ActiveEffect, ActiveEffectData>;
