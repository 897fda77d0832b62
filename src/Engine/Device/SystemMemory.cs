namespace Embermoor.Engine;

/// <summary>The machine's memory, in bytes.</summary>
internal static class SystemMemory
{
    /// <summary>Within a container, its limit.</summary>
    public static long Total => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes;

    public static long Free => Math.Clamp(ReadLinuxAvailable() ?? EstimateFree(), 0, Total);

    /// <summary>The runtime only knows the load at its last collection.</summary>
    private static long EstimateFree() => Total - Math.Max(GC.GetGCMemoryInfo().MemoryLoadBytes, Environment.WorkingSet);

    private static long? ReadLinuxAvailable()
    {
        if (!OperatingSystem.IsLinux())
            return null;

        try
        {
            // It is the third line, so the start of the file is enough.
            using var file = File.OpenHandle("/proc/meminfo");
            Span<byte> buffer = stackalloc byte[256];
            return ParseAvailable(buffer[..RandomAccess.Read(file, buffer, 0)]);
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            return null;
        }
    }

    internal static long? ParseAvailable(ReadOnlySpan<byte> table)
    {
        var name = "MemAvailable:"u8;
        if (table.IndexOf(name) is not (>= 0 and var start))
            return null;

        var rest = table[(start + name.Length)..];
        return rest.IndexOf("kB"u8) is >= 0 and var end && long.TryParse(rest[..end], out var kilobytes) ? kilobytes << 10 : null;
    }
}
