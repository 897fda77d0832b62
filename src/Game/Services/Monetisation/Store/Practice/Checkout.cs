using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store.Practice;

/// <summary>What the player is asked before marks are spent.</summary>
public sealed class Checkout(StoreEntity product, int price, Purse purse, TimeTool time)
{
    public StoreEntity Product => product;
    public int Price => price;

    /// <summary>Grows if the day turns while the player decides.</summary>
    public int Marks => purse.At(time.GetTimestamp()).Marks;

    public bool IsAffordable => Marks >= price;

    /// <summary>For a price that isn't affordable. Null if it never will be.</summary>
    public Timestamp? TimeUntilAffordable => purse.WhenEnoughFor(price) - time.GetTimestamp();
}

/// <param name="onAnswer">To be called once, in a later frame: true for Take.</param>
public delegate void ShowCheckout(Checkout checkout, Action<bool> onAnswer);
