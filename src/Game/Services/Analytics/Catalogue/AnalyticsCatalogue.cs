using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Collections;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Mercenaries;

namespace Embermoor.Services.Analytics.Catalogue;

/// <summary>
/// The table of all analytics events, split into files by area: each row has the record that causes the event, its name and its
/// parameters. Rows of the same record are sent in the order of the table.
/// </summary>
internal sealed partial class AnalyticsCatalogue(
    AnalyticsManager analytics, BattleManager battle, CurrencyManager wallet, MercenaryManager mercenaries)
{
    private interface IRow
    {
        string Name { get; }
        void Subscribe(EventManager events);
        void Unsubscribe(EventManager events);
    }

    public IEnumerable<string> Names => Rows.Select(row => row.Name);

    /// <summary>
    /// All rows of the table. This list keeps the rows alive, since the event bus only holds weak references to its subscribers.
    /// </summary>
    private IRow[] Rows => field ??=
    [
        .. Session(), .. Technical(), .. Shop(), .. Adverts(), .. Currencies(),
        .. Fight(), .. Items(), .. Hub(), .. Progress(), .. Modes(),
    ];

    private long Crystals => wallet.GetCurrencyAmount(CurrencyType.Soft);
    private long Gold => wallet.GetCurrencyAmount(CurrencyType.Hard);

    public void Subscribe(EventManager events) => Array.ForEach(Rows, row => row.Subscribe(events));
    public void Unsubscribe(EventManager events) => Array.ForEach(Rows, row => row.Unsubscribe(events));

    /// <param name="isDirect">Sent without the level and the date that all other events get.</param>
    private Row<T> On<T>(string name, Action<T, ParamWriter>? fill = null, Func<T, bool>? when = null, bool isDirect = false)
        where T : struct, IEvent => new(analytics, name, fill, when, isDirect);

    private sealed class Row<T>(AnalyticsManager analytics, string name, Action<T, ParamWriter>? fill, Func<T, bool>? when, bool isDirect)
        : IRow where T : struct, IEvent
    {
        public string Name => name;

        public void Subscribe(EventManager events) => events.SubscribeTo<T>(Send);
        public void Unsubscribe(EventManager events) => events.UnSubscribeFrom<T>(Send);

        private void Send(T record)
        {
            if (when != null && !when(record))
                return;

            using var parameters = ParamsList.Create<AnalyticsParam>();
            fill?.Invoke(record, new ParamWriter(parameters.GetList()));
            if (isDirect)
                analytics.SendEvent(name, parameters.GetList());
            else
                analytics.SendEnriched(name, parameters.GetList());
        }
    }
}
