using Embermoor.Services.Monetisation.Store;

namespace Game.Tests.Meta.Shop;

/// <summary>Buys every product in every way it can be paid. The game is killed after each, so only what was saved counts.</summary>
public class MoneyIsSafeTests
{
    /// <summary>No offer of the game holds a hero or a random set.</summary>
    private const string Samples = """
        { "OfferDataContainer": { "offers": [] },
          "IapDataContainer": { "offerPacks": [{ "id": "gift", "android_store_id": "gift",
            "parameters": { "HardCurrency": 7, "random_scroll": 3, "drover": 1 } }] } }
        """;

    public enum Trouble { None, TooPoor, Refused, Fails, LateAndTwice, KilledBeforeAnswer }

    public static TheoryData<Trouble> Troubles => [.. Enum.GetValues<Trouble>()];

    [Theory]
    [MemberData(nameof(Troubles))]
    public void What_is_paid_arrives_once_and_nothing_else_does(Trouble trouble)
    {
        Assert.All(WaresOf("{}").Where(ware => CanMeet(ware, trouble)), ware => Buy(ware, trouble, "{}"));
        Assert.All(WaresOf(Samples).Where(ware => ware.Name == "gift" && CanMeet(ware, trouble)), ware => Buy(ware, trouble, Samples));
    }

    private static List<Ware> WaresOf(string definitions)
    {
        using var rig = new ShopRig(definitions);
        return Wares.All(rig);
    }

    private static bool CanMeet(Ware ware, Trouble trouble) => trouble switch
    {
        Trouble.None => true,
        Trouble.TooPoor => ware.Payment == Payment.Wallet,
        Trouble.KilledBeforeAnswer => ware.Payment == Payment.Store,
        _ => ware.Payment is Payment.Store or Payment.Advert,
    };

    private static void Buy(Ware ware, Trouble trouble, string definitions)
    {
        using var rig = new ShopRig(definitions);
        var (store, ads) = (rig.Core.Store, rig.Core.Ads);
        ware.Prepare?.Invoke(rig);
        rig.Give(ware.Price.Id, ware.Price.Amount - rig.CountOwned()[ware.Price.Id] - (trouble == Trouble.TooPoor ? 1 : 0));
        var before = rig.CountOwned();
        (store.Failure, ads.Answer) = trouble switch
        {
            Trouble.Refused => (PurchaseFailureReason.UserCancelled, AdAnswer.CloseEarly),
            Trouble.Fails => (PurchaseFailureReason.PaymentDeclined, AdAnswer.Fail),
            _ => ((PurchaseFailureReason?)null, AdAnswer.Complete),
        };
        // The store has been given up on after 30 seconds.
        if (trouble == Trouble.LateAndTwice)
            (store.Delay, store.AnswersTwice, ads.Delay, ads.AnswersTwice) = (31, true, 1, true);
        store.IsSilent = trouble == Trouble.KilledBeforeAnswer;

        ware.Buy(rig);
        rig.Host.RunSeconds(store.Delay + 2);
        Assert.True(store.IsSilent || !rig.Core.Get<PauseManager>().IsPaused, "The game stays paused.");
        (store.Delay, store.AnswersTwice, store.IsSilent, ads.Delay, ads.AnswersTwice) = (0, false, false, 0, false);
        rig.KillAndRestart();
        rig.KillAndRestart();

        var changes = rig.ChangesSince(before);
        var isBought = trouble is Trouble.None or Trouble.LateAndTwice or Trouble.KilledBeforeAnswer;
        Assert.Empty(store.Pending);
        Assert.Equal(isBought && ware.Payment == Payment.Store ? 1 : 0, rig.Shop.TotalPurchasesCount);
        if (isBought && ware.Price.Amount > 0)
        {
            changes.Remove(ware.Price.Id, out var paid);
            Assert.Equal(-ware.Price.Amount, paid);
        }

        Assert.Empty(changes.Keys.Except(isBought ? ware.Holds : []));
        Assert.Equal(isBought ? ware.Units : 0, changes.Values.Sum());
    }
}
