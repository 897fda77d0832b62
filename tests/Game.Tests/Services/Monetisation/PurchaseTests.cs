using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Store;

namespace Game.Tests.Services.Monetisation;

/// <summary>The purchase flow against a store that misbehaves.</summary>
public class PurchaseTests
{
    private readonly List<string> _heard = [];

    [Fact]
    public void A_purchase_is_granted_saved_and_confirmed_once_though_the_store_answers_twice()
    {
        using var core = new HeadlessCore("{}", PackShop.Managers);
        using var host = new HeadlessHost();
        var shop = Start(core, host);
        (core.Store.Delay, core.Store.AnswersTwice) = (1, true);

        shop.Buy("first");
        shop.Buy("second");
        Assert.Equal("ExistingPurchasePending", Assert.Single(shop.Results).ErrorMessage);
        host.RunSeconds(0.5);
        Assert.True(core.Get<PauseManager>().IsPaused);
        host.RunSeconds(2);

        Assert.Equal([false, true], shop.Results.Select(result => result.IsSuccess));
        Assert.Equal(["started", "succeeded pack"], _heard);
        Assert.False(core.Get<PauseManager>().IsPaused);
        Assert.Empty(core.Store.Pending);
        Assert.Equal(1, Preferences.GetInt("is_paying_user"));
        core.Reopen();
        Assert.Equal(["first"], core.Get<PackShop>().Granted);
    }

    [Theory]
    [InlineData("not started", "PurchasingUnavailable")]
    [InlineData("unknown", "ProductUnavailable")]
    [InlineData("sold out", "Product 'app.pack' is unavailable to purchase")]
    [InlineData("cancels", "UserCancelled")]
    [InlineData("duplicate", "DuplicateTransaction")]
    [InlineData("throws", "Unknown")]
    [InlineData("silent", "Unknown")]
    public void Every_failure_is_answered_once_and_gives_the_game_back(string trouble, string error)
    {
        using var core = new HeadlessCore("{}", PackShop.Managers);
        using var host = new HeadlessHost();
        using var expected = Log.Expect(trouble == "throws" ? "The scripted service broke" : "doesn't know the product 'other'");
        Device.ApplicationId = "app";
        core.Store.IsSilent = trouble == "not started";
        Start(core, host);
        var duplicates = new List<string>();
        core.Events.SubscribeTo<DuplicateTransactionEvent>(e => duplicates.Add(e.ProductId));
        (core.Store.HasStock, core.Store.Throws, core.Store.IsSilent) = (trouble != "sold out", trouble == "throws", trouble == "silent");
        core.Store.Failure = trouble == "duplicate" ? PurchaseFailureReason.DuplicateTransaction : PurchaseFailureReason.UserCancelled;
        core.Store.AnswersTwice = true;
        var product = trouble == "unknown" ? new StoreEntity { ID = "other", ProductStoreId = "other" } : PackShop.Pack;

        core.Get<IIapManager>().Purchase(product, (in result) => _heard.Add(result.ErrorMessage!));
        host.RunSeconds(31);

        Assert.Equal(["started", error, $"failed {product.ID}"], _heard);
        Assert.Equal(trouble == "duplicate" ? ["app.pack"] : [], duplicates);
        Assert.False(core.Get<PauseManager>().IsPaused);
        Assert.False(Preferences.Has("is_paying_user"));
    }

    [Fact]
    public void The_player_may_think_for_ever_but_a_late_store_delivers_as_postponed()
    {
        using var core = new HeadlessCore("{}", PackShop.Managers);
        using var host = new HeadlessHost();
        var shop = Start(core, host);
        (core.Store.Delay, core.Store.IsWaitingForPlayer) = (100, true);

        shop.Buy("late");
        host.RunSeconds(60);
        Assert.Empty(shop.Results);
        core.Store.IsWaitingForPlayer = false;
        host.RunSeconds(45);

        Assert.Equal("Unknown", Assert.Single(shop.Results).ErrorMessage);
        Assert.Equal(["late"], shop.Granted);
        Assert.Empty(core.Store.Pending);
    }

    [Theory]
    [InlineData("the grant throws", "The shop broke")]
    [InlineData("the disk is full", "not enough space")]
    [InlineData("the store answers only after a restart", "no error")]
    public void What_could_not_be_granted_and_saved_stays_pending_and_comes_at_the_next_start(string trouble, string logged)
    {
        using var core = new HeadlessCore("{}", PackShop.Managers);
        using var host = new HeadlessHost();
        using var expected = Log.Expect(logged);
        var shop = Start(core, host);
        var gold = shop.Gold;
        (shop.IsBroken, core.Store.IsSilent) = (trouble == "the grant throws", trouble.Contains("restart"));
        Device.FreeStorage = trouble == "the disk is full" ? 0 : null;

        shop.Buy("kept");
        host.RunSeconds(31);
        Assert.Single(core.Store.Pending);
        Assert.False(core.Get<PauseManager>().IsPaused);

        (Device.FreeStorage, core.Store.IsSilent) = (null, false);
        core.Reopen();
        shop = Start(core, host);
        Assert.Equal(["kept"], shop.Granted);
        Assert.Equal(gold + PackShop.GoldInPack, shop.Gold);
        Assert.Empty(core.Store.Pending);
    }

    [Fact]
    public void A_save_file_that_refuses_once_rolls_no_later_progress_back()
    {
        using var core = new HeadlessCore("{}", PackShop.Managers);
        using var host = new HeadlessHost();
        using var expected = Log.Expect("[PerFile]");
        var shop = Start(core, host);
        var obstacle = Directory.CreateDirectory(
            Path.Combine(PerFileStateProvider.SaveDir, $"{HashHelper.ComputeHash(typeof(PackShop))}.dat.new"));
        shop.Buy("paid");
        host.RunSeconds(1);

        obstacle.Delete();
        core.Get<CurrencyManager>().AddCurrencyAmount(CurrencyType.Hard, 7, null);
        var gold = shop.Gold;
        host.Wait(core.Saves.SaveAsync());
        core.Reopen();
        shop = Start(core, host);

        Assert.Equal(["paid"], shop.Granted);
        Assert.Equal(gold, shop.Gold);
    }

    [Theory]
    [InlineData("works", true)]
    [InlineData("not started", false)]
    [InlineData("refuses", false)]
    [InlineData("silent", false)]
    public void A_restore_is_answered_once(string store, bool succeeds)
    {
        using var core = new HeadlessCore("{}", PackShop.Managers);
        using var host = new HeadlessHost();
        core.Store.IsSilent = store == "not started";
        Start(core, host);
        (core.Store.IsSilent, core.Store.AnswersTwice) = (store == "silent", true);
        core.Store.Failure = store == "refuses" ? PurchaseFailureReason.Unknown : null;
        core.Get<IAPManager>().RestorePurchaseCompleted += () => _heard.Add("completed");

        core.Get<IIapManager>().RestorePurchase(result => _heard.Add($"{result}"));
        host.RunSeconds(31);

        Assert.Equal(["completed", $"{succeeds}"], _heard);
    }

    private PackShop Start(HeadlessCore core, HeadlessHost host)
    {
        var iap = core.Get<IAPManager>();
        iap.OnPurchaseStarted += () => _heard.Add("started");
        iap.OnPurchaseSucceed += id => _heard.Add($"succeeded {id}");
        iap.OnPurchasingFailed += id => _heard.Add($"failed {id}");
        host.Wait(iap.PostInit());
        host.RunFrames(2);
        return core.Get<PackShop>();
    }
}
