using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Embermoor.Core.Loading;
using Embermoor.Engine;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Saves;

/// <summary>
/// Reads the single file in which older versions saved all records: "sgsf.bin" in plain text, or else "gsf.bin", scrambled with the
/// device's id. Both files are kept, but only read until each record has a file of its own.
/// </summary>
internal sealed class OldStateProvider(bool isUnscrambled, Action<string> report)
{
    private readonly Lazy<JToken?> _states = new(() => TryReadDocument(isUnscrambled, report)?["States"]);
    private readonly bool _isInUse = !HasNewerFiles || File.Exists(MigrationMarker);
    private readonly HashSet<string> _unwritten = [];

    private static bool HasNewerFiles =>
        Directory.Exists(PerFileStateProvider.SaveDir) && Directory.EnumerateFiles(PerFileStateProvider.SaveDir, "*.dat*").Any();

    /// <summary>
    /// The path of an empty file that exists while only some records have their own file. An interrupted migration then continues at the
    /// next start.
    /// </summary>
    private static string MigrationMarker => Path.Combine(PerFileStateProvider.SaveDir, "migrating");

    public bool TryGetState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState
    {
        state = _isInUse ? _states.Value?[HashHelper.ComputeHash(type).ToString(CultureInfo.InvariantCulture)]?.ToObject<T>() : null;
        if (state == null)
            return false;

        if (_unwritten.Count == 0)
            SafeFile.TryWrite(MigrationMarker, []);

        _unwritten.Add(PerFileStateProvider.FileOf(type));
        return true;
    }

    /// <summary>Notes that a record was written to its own file. Once all are, the next start no longer reads the old file.</summary>
    public void OnWritten(string file)
    {
        if (_unwritten.Remove(file) && _unwritten.Count == 0)
            SafeFile.Delete(MigrationMarker);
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
        var plain = SafeFile.Read(Path.Combine(Folders.Data, "sgsf" + ConstDefaults.Saves.FileExtension));
        if (plain != null)
            return Parse(plain);

        var wrapped = SafeFile.Read(Path.Combine(Folders.Data, "gsf" + ConstDefaults.Saves.FileExtension));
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
