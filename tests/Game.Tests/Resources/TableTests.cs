using Embermoor.Battle.Effects.Status;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Resources.Providers;
using Embermoor.Resources.Tables;

namespace Game.Tests.Resources;

public class TableTests
{
    [Fact]
    public void Every_currency_has_an_icon_and_can_be_a_reward()
    {
        using var host = new HeadlessHost();
        var icons = Content.Load<CurrencyIcons>("CurrencyIcons")!;
        foreach (var currency in Enum.GetValues<CurrencyType>())
        {
            Assert.NotNull(icons.Get(currency, CurrencyViewPlacement.SummonNpc));
            Assert.Contains(currency, RewardItems.CurrencyIds.Values);
        }
    }

    [Fact]
    public void What_currencies_and_status_effects_show_in_a_fight_is_in_the_battles_table()
    {
        using var host = new HeadlessHost();
        var table = Content.Load<BattleCommonResources>("BattleCommonResources")!;
        IEnumerable<string> shown =
        [
            .. Content.Load<CurrencyIcons>("CurrencyIcons")!.CurrencyResources.SelectMany(look => new[] { look.Pickup, look.BigPickup }),
            .. Content.Load<StatusLooks>("StatusLooks")!.Looks.Select(look => look.Picture),
        ];
        Assert.All(shown.Where(id => id.Length > 0), id => Assert.Contains(table.Items, line => line.Id == id));
    }

    [Fact]
    public async Task Several_providers_answer_as_one()
    {
        using var host = new HeadlessHost();
        var slow = new Provider("Moor", ready: false);
        var quick = new Provider("Moor", ready: true);

        Assert.Same(quick, new CompositeResourceProvider([slow, quick]).Load<Provider>("Moor"));
        Assert.Same(slow, await new CompositeResourceProvider([slow, quick]).LoadAsync<Provider>("Moor"));
        Assert.Throws<ResourceSystemException>(() => new CompositeResourceProvider([slow]).Load<Provider>("Moor"));
        Assert.Throws<ResourceSystemException>(() => new CompositeResourceProvider([]).Load<Provider>("Moor"));

        using var cached = new CachedResourceProvider(quick);
        quick.Asked = 0;
        Assert.Same(cached.Load<Provider>("Moor"), cached.Load<Provider>("Moor"));
        Assert.Null(cached.Load<string>("Moor"));
        Assert.Equal(1, quick.Asked);
        Assert.NotNull(ByResourcesResourceProvider.CreateFromGennedResMap().Load<Template>("StreetLantern"));
    }

    private sealed class Provider(string known, bool ready) : IResourceProvider
    {
        public int Asked { get; set; }

        public bool Exist(string name) => name == known;
        public bool CanLoadSynchronously(string name) => ready && Exist(name);
        public Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class => Task.FromResult(Load<T>(name));

        public T? Load<T>(string name) where T : class
        {
            Asked++;
            return this as T;
        }
    }
}
