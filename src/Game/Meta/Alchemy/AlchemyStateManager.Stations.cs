using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Alchemy;

public sealed partial class AlchemyStateManager
{
    public const string StationsLimitString = "stations_limit";
    public const int NoLimit = -1;

    private readonly List<AlchemyStationInfo> _stations = [];

    public IReadOnlyList<AlchemyStationsData> AlchemyStationsData => definitions.AlchemyStationsData;

    /// <summary>The player's stations, the oldest first.</summary>
    public IReadOnlyList<AlchemyStationInfo> StationsInfo => _stations;

    public AlchemyStationsData? GetStationData(AlchemyStationType type) => AlchemyStationsData.FirstOrDefault(data => data.Type == type);
    public AlchemyStationInfo? GetAvailableStationInfo(string uniqueId) => _stations.Find(each => each.State.UniqueID == uniqueId);

    public int GetStationsLimitByLevel(int level)
    {
        if (!definitions.AbTestingData.TryGetValue(StationsLimitString, out var test) || !test.IsEnabled)
            return NoLimit;

        return definitions.AlchemyStationsLimitData
            .FirstOrDefault(row => row.ComparisonType.CompareByType(level, row.Level))?.StationsCount ?? 0;
    }

    public bool HasRoomForStation(int level) =>
        GetStationsLimitByLevel(level) is var limit && (limit == NoLimit || limit > _stations.Count);

    /// <summary>Gives the player a station without taking a payment.</summary>
    public AlchemyStationInfo AddStation(AlchemyStationType type)
    {
        var data = GetStationData(type) ?? throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such station");
        var station = new AlchemyStationInfo(data, new AlchemyStationState { Type = type, RemainingUses = data.UsesCount });
        _state.StationsStates.Add(station.State);
        _stations.Add(station);
        Save();
        return station;
    }

    public bool TryToBuyStation(AlchemyStationType type, int level)
    {
        if (GetStationData(type) is not { } data || !HasRoomForStation(level)
            || !currencies.TryToSpendCurrency(CurrencyType.Hard, data.Cost, CurrencySpendSource.AlchemyStationPurchase, type.ToString()))
        {
            return false;
        }

        StateProvider.SaveTogether(() => AddStation(type));
        return true;
    }

    /// <returns>False if the station had no uses left and was removed.</returns>
    public bool CheckStationRemainingUses(AlchemyStationState station)
    {
        if (station.Type == AlchemyStationType.Common || station.RemainingUses > 0)
            return true;

        _state.StationsStates.Remove(station);
        _stations.RemoveAll(each => each.State == station);
        Save();
        return false;
    }

    private void LoadStations()
    {
        foreach (var station in _state.StationsStates)
        {
            if (GetStationData(station.Type) is not { } data)
                continue;

            // A craft whose recipe has left the definitions could never be claimed.
            if (station.Status != AlchemyStationStatus.None && !AlchemyRecipesData.Contains(station.RecipeID))
            {
                station.Clear();
                station.RemainingUses++;
            }

            _stations.Add(new AlchemyStationInfo(data, station));
        }

        if (!_stations.Exists(each => each.Data.Type == AlchemyStationType.Common))
            AddStation(AlchemyStationType.Common);
    }
}
