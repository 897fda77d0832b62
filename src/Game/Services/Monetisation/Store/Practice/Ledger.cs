using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Embermoor.Services.Monetisation.Store.Practice;

/// <summary>The practice store's books. Purse and transactions share one file, so marks never leave without a purchase to show.</summary>
public sealed record Ledger(
    [property: JsonRequired] Purse Purse, [property: JsonRequired] IReadOnlyList<Transaction> Transactions)
{
    /// <summary>Beside the saves and not among them: it outlives their loss, as a store's account does.</summary>
    public static string FilePath => Path.Combine(Folders.Data, "store-ledger.json");

    public static Ledger? Read() => SafeFile.Read(FilePath, Parse);

    public bool TryWrite() => SafeFile.TryWrite(FilePath, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(this, Formatting.Indented)));

    /// <summary>An entry that is null says nothing, and must not stop the others.</summary>
    private static Ledger Parse(byte[] bytes)
    {
        var ledger = JsonConvert.DeserializeObject<Ledger>(Encoding.UTF8.GetString(bytes)) ?? throw new InvalidDataException();
        return ledger with { Transactions = [.. ledger.Transactions.Where(entry => entry != null)] };
    }
}

public sealed record Transaction(
    [property: JsonRequired] string Id, [property: JsonRequired] string ProductId, int Price, string? Payload, TransactionState State);

[JsonConverter(typeof(StringEnumConverter))]
public enum TransactionState { Pending, Confirmed }
