using System.Globalization;
using Bench;
using Embermoor.Core.Startup;
using Embermoor.Engine;

var lines = LineAttribute.FindAll();
if (args.Except(lines.Select(line => line.Name)).Any())
{
    Console.Error.WriteLine($"Name the lines to measure, or none for all: {string.Join(' ', lines.Select(line => line.Name))}");
    return 1;
}

ContentTypes.Add(typeof(GameCore).Assembly);
foreach (var (name, measure) in lines.Where(line => args.Length == 0 || args.Contains(line.Name)))
{
    try
    {
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {measure():0.####}"));
    }
    catch (NoDisplayException error)
    {
        Console.WriteLine($"{name}: {error.Message}");
    }
}

return 0;
