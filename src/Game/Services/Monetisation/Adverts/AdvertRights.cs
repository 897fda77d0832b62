namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>What the advert rules ask of the battle pass.</summary>
public interface IBattlePassRight
{
    bool HasBoughtBattlePass { get; }
}

/// <summary>What the advert rules ask of the subscription.</summary>
public interface ISubscriptionRight
{
    bool HasSubscription { get; }
}
