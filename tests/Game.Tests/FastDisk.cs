using System.Runtime.CompilerServices;
using Embermoor.Engine;

namespace Game.Tests;

internal static class FastDisk
{
    [ModuleInitializer]
    internal static void Use() => SafeFile.FlushesToDisk = false;
}
