/*
 * Adds two advert sections to the balance data, of which only AdvertisingData must be set on
 * creation.
 */
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required AdvertisingOptionsData AdvertisingData { get; init; }
    public AdvertisingCommonData? AdvertisingCommonData { get; init; }
}
