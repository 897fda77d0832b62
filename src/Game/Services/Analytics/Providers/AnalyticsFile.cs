using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using Embermoor.Engine;

namespace Embermoor.Services.Analytics.Providers;

/// <summary>
/// Writes one JSON line for each event. Lines are collected in memory and written in blocks. A full file replaces the previous one,
/// so the two together never take more than twice the limit. What the disk rejects is dropped.
/// </summary>
public sealed class AnalyticsFile : IAnalyticsService, IDisposable
{
    private const int BlockBytes = 16 * 1024;

    private readonly ArrayBufferWriter<byte> _lines = new();
    private readonly Utf8JsonWriter _json;
    private readonly string _path;
    private readonly long _maxBytes;
    private FileStream? _file;
    private bool _hasWarned;

    public AnalyticsFile(string name, long maxBytes = 1_000_000)
    {
        _json = new Utf8JsonWriter(_lines, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
        _path = Path.Combine(Folder, name + ".jsonl");
        _maxBytes = maxBytes;
    }

    public static string Folder => Path.Combine(Folders.Data, "Analytics");

    public void LogEvent(string eventName, List<AnalyticsParam> parameters)
    {
        _json.Reset();
        _json.WriteStartObject();
        _json.WriteString("event"u8, eventName);
        for (var i = 0; i < parameters.Count; i++)
            WriteParam(parameters, i);

        _json.WriteEndObject();
        _json.Flush();
        _lines.Write("\n"u8);
        if (_lines.WrittenCount >= BlockBytes)
            Flush();
    }

    public void Flush()
    {
        if (_lines.WrittenCount == 0)
            return;

        try
        {
            FileWithRoom().Write(_lines.WrittenSpan);
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            Close();
            if (!_hasWarned)
                Log.Warning($"Analytics can't be written: {error.Message}");
            _hasWarned = true;
        }

        _lines.ResetWrittenCount();
    }

    public void Dispose()
    {
        Flush();
        Close();
    }

    /// <summary>
    /// Writes a parameter. If its key occurs several times, the first one writes an array of all values and the others nothing.
    /// </summary>
    private void WriteParam(List<AnalyticsParam> parameters, int index)
    {
        var key = parameters[index].Key;
        if (IndexOf(parameters, key, 0) < index)
            return;

        if (IndexOf(parameters, key, index + 1) < 0)
        {
            _json.WriteString(key, parameters[index].Value);
            return;
        }

        _json.WriteStartArray(key);
        for (; index >= 0; index = IndexOf(parameters, key, index + 1))
            _json.WriteStringValue(parameters[index].Value);

        _json.WriteEndArray();
    }

    private static int IndexOf(List<AnalyticsParam> parameters, string key, int start)
    {
        for (var i = start; i < parameters.Count; i++)
        {
            if (parameters[i].Key == key)
                return i;
        }

        return -1;
    }

    private FileStream FileWithRoom()
    {
        var file = _file ?? Open();
        if (file.Position + _lines.WrittenCount <= _maxBytes)
            return file;

        Close();
        File.Move(_path, SafeFile.PreviousOf(_path), overwrite: true);
        return Open();
    }

    private FileStream Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        _file = new FileStream(_path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, bufferSize: 0);
        _file.Position = Math.Max(0, _file.Length - 1);
        // A full disk may have cut off the last line. The next event has to start on a line of its own.
        if (_file.ReadByte() is not (-1 or '\n'))
            _file.Write("\n"u8);

        return _file;
    }

    private void Close()
    {
        _file?.Dispose();
        _file = null;
    }
}
