using Embermoor.Engine;

namespace Embermoor.Battle.Pickups;

/// <summary>A handful of coins, gems or souls. The wallet has them already; this only shows it.</summary>
public sealed class ParticleLootController : BaseLootController
{
    [Content(Required = true)] private LootView _lootView = null!;

    [Content(ByCodeOnly = true)]
    public string Id { get; set; } = "";
    protected override string PoolName => Id;

    public void SetupData(int count, Transform collector, Action? collectSound)
    {
        Setup(collector, collectSound);
        _lootView.Show(count);
    }

    public override void Collect() => _lootView.Collect(Collector);
    public override void CollectInstantly() => _lootView.SetCollected();

    protected override void OnCreated()
    {
        _lootView.OnSpawned += OnSpawned;
        _lootView.OnCollected += OnCollected;
    }
}
