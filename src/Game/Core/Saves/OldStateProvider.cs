using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Saves;

/// <summary>
/// Reads the single file in which older versions kept all records: "sgsf.bin" in clear, or else "gsf.bin",
/// scrambled with the device's id. Both stay where they are.
/// </summary>
internal sealed class OldStateProvider(bool isUnscrambled, Action<string> report)
{
    private readonly Lazy<JToken?> _states = new(() => TryReadDocument(isUnscrambled, report)?["States"]);

    public bool TryGetState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState
    {
        state = _states.Value?[HashHelper.ComputeHash(type).ToString()]?.ToObject<T>();
        return state != null;
    }

    private static JObject? TryReadDocument(bool isUnscrambled, Action<string> report)
    {
        try
        {
            return ReadDocument(isUnscrambled);
        }
        catch (Exception error)
        {
            report($"[StateProvider] Failed to deserialize save data: {error.Message}");
            return null;
        }
    }

    private static JObject? ReadDocument(bool isUnscrambled)
    {
        var plain = SafeFile.Read(Path.Combine(Folders.Data, "sgsf.bin"));
        if (plain != null)
            return Parse(plain);

        var wrapped = SafeFile.Read(Path.Combine(Folders.Data, "gsf.bin"));
        return wrapped == null ? null : Parse(Unwrap(wrapped, isUnscrambled));
    }

    private static JObject Parse(byte[] document) => JObject.Parse(Encoding.UTF8.GetString(document));

    private static byte[] Unwrap(byte[] file, bool isUnscrambled) => FromBase64(isUnscrambled ? FromBase64(file) : Unscramble(file));

    private static byte[] FromBase64(ReadOnlySpan<byte> text) => Convert.FromBase64String(Encoding.UTF8.GetString(text));

    private static byte[] Unscramble(byte[] file)
    {
        var key = Encoding.UTF8.GetBytes(Device.UniqueId);
        var bytes = file.Select((value, i) => (byte)(value ^ key[i % key.Length])).ToArray();
        if (bytes.Length <= sizeof(uint) || BinaryPrimitives.ReadUInt32LittleEndian(bytes) != Crc32.Of(bytes.AsSpan(sizeof(uint))))
            throw new InvalidDataException("Failed to validate save");

        return bytes[sizeof(uint)..];
    }
}
