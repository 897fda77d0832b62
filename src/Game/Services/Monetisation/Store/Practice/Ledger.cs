using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Embermoor.Services.Monetisation.Store.Practice;

/// <summary>
/// The saved data of the practice store. The purse and the transactions share one file, so that marks are never lost without a purchase.
/// </summary>
public sealed record Ledger(
    [property: JsonRequired] Purse Purse, [property: JsonRequired] IReadOnlyList<Transaction> Transactions)
{
    /// <summary>
    /// The path of the file. It lies outside of the folder with the saves, so that it survives their loss like an account in a real store.
    /// </summary>
    public static string FilePath => Path.Combine(Folders.Data, "store-ledger.json");

    public static Ledger? Read() => SafeFile.Read(FilePath, Parse);

    public bool TryWrite() => SafeFile.TryWrite(FilePath, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(this, Formatting.Indented)));

    /// <summary>Reads the file. Entries that are null are skipped, so that the others can still be used.</summary>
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
