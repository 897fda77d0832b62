using System.Numerics;

namespace Embermoor.Meta.Economy;

public readonly record struct HardCurrencyCollectedEvent(string Source, long Amount) : IEvent;
public readonly record struct CrystalCurrencyCollectedEvent(string Source, long Amount) : IEvent;
public readonly record struct HardCurrencySpentEvent(long Amount, long CurrentBalance, string SpendSourceID) : IEvent;
public readonly record struct CrystalCurrencySpentEvent(long Amount, long CurrentBalance, CurrencySpendSource SpendSource) : IEvent;
public readonly record struct CurrencySpentEvent(CurrencyType Type, long Amount, long CurrentBalance) : IEvent;
public readonly record struct BoughtHardInStoreEvent(PurchaseCurrencyKind Kind) : IEvent;

/// <summary>
/// How a purchase was paid: soft is crystals, hard is gold, inapp is real money, ads is an advert. Analytics reports contain these names,
/// so they have to stay.
/// </summary>
public enum PurchaseCurrencyKind : byte { Undefined, soft, hard, inapp, ads, free }

/// <param name="CountedAmount">The part that the purse already shows. The purse counts it once more while the icons land.</param>
public readonly record struct AddSoftCurrencyAnimationEvent(Vector3 Position, long CountedAmount = 0) : IEvent;

/// <param name="CountedAmount">The part that the purse already shows. The purse counts it once more while the icons land.</param>
public readonly record struct AddHardCurrencyAnimationEvent(Vector3 Position, long CountedAmount = 0) : IEvent;
