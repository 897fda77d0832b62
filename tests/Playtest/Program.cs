using Harness.Saves;
using Playtest;

int seed = 1;
double minutes = 10, sitting = 2;
string? screenshotFolder = null;
var printsMinutes = false;
var isThrifty = false;
SaveAge? save = null;
var headStart = new HeadStart();
var style = PlayStyle.Careful;
for (var i = 0; i < args.Length; i += 2)
{
    switch (args[i], args.ElementAtOrDefault(i + 1))
    {
        case ("--seed", { } number):
            seed = int.Parse(number);
            break;
        case ("--minutes", { } number):
            minutes = double.Parse(number, System.Globalization.CultureInfo.InvariantCulture);
            break;
        case ("--sitting", { } number):
            sitting = double.Parse(number, System.Globalization.CultureInfo.InvariantCulture);
            break;
        case ("--pictures", { } folder):
            screenshotFolder = folder;
            break;
        case ("--style", { } name) when Enum.TryParse(name, ignoreCase: true, out style):
            break;
        case ("--save", { } name) when Enum.TryParse(name, ignoreCase: true, out SaveAge age):
            save = age;
            break;
        case ("--chapter", { } number) when int.TryParse(number, out var chapter) && HeadStart.IsChapter(chapter):
            headStart = headStart with { Chapter = chapter };
            break;
        case ("--lend-strength", _):
            headStart = headStart with { LendsStrength = true };
            i--;
            break;
        case ("--thrifty", _):
            isThrifty = true;
            i--;
            break;
        case ("--story", _):
            printsMinutes = true;
            i--;
            break;
        default:
            Console.WriteLine("""
                A bot plays the real game as fast as the machine allows, then says how it went. It fails when an error was
                logged, when it killed nobody, and when it gained no level.

                --seed N         the random seed (1)
                --minutes N      of the game's time (10)
                --sitting N      minutes until it quits and starts again, 4 and 20 hours later in turn, with a healed hero (2)
                --pictures DIR   plays in a window and takes a screenshot every 20 seconds
                --style NAME     careful, or newcomer: walks to the nearest enemy, stands, and never dodges (careful)
                --story          prints statistics for each minute and each chapter
                --thrifty        spends no marks in the store and watches no intermissions
                --chapter N      starts in that chapter, at its first level (1)
                --lend-strength  gives the hero the hit and health that equipment and upgrades would give at his level

                --style monkey   presses things at random, moves the clock and kills the game. It fails on a logged error, a
                                 negative balance, something paid for and lost, and on being stuck. --story prints each action
                --save AGE       what the monkey starts from: new, middle or late (each for a third of the minutes)
                """);
            return args[i] == "--help" ? 0 : 1;
    }
}

if (style == PlayStyle.Monkey)
    return MonkeySession.Play(seed, minutes, save, printsMinutes);
if (screenshotFolder != null && VirtualScreen.IsNeeded)
    return VirtualScreen.Run(args);

var stats = new PlayStats(printsMinutes);
new PlaySession(seed, style, minutes, sitting, screenshotFolder, printsMinutes, stats, headStart, isThrifty).Play();
headStart.Print();
stats.Print();
return stats is { Errors: 0, Kills: > 0, Level: > 1 } ? 0 : 1;
