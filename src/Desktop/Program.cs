using Embermoor.Engine;

if (args.Contains("--help"))
{
    Console.WriteLine(DesktopOptions.Help);
    return 0;
}
try
{
    using var host = new DesktopHost(DesktopOptions.Parse(args));
    Scenes.Load("Settlement").Forget();
    host.Run();
    return 0;
}
catch (Exception error) when (error is FormatException or FolderInUseException or NoDisplayException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
