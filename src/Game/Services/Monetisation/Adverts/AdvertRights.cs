namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>Tells the advert rules whether the player has bought the battle pass.</summary>
public interface IBattlePassRight
{
    bool HasBoughtBattlePass { get; }
}

/// <summary>Tells the advert rules whether the player has a subscription.</summary>
public interface ISubscriptionRight
{
    bool HasSubscription { get; }
}
