using System.Globalization;

namespace Embermoor.Engine;

/// <summary>One note of a line: when, how long (both in beats), its pitch as a factor on A4, and how loud.</summary>
internal readonly record struct Note(float Start, float Length, float Pitch, float Volume)
{
    private const string Steps = "C D EF G A B";

    /// <exception cref="FormatException">A word is no note.</exception>
    public static List<Note> Read(string text, float beats)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(word => word != "|").ToArray();
        var length = beats / words.Length;
        var notes = new List<Note>();
        var held = 0;
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] == "-")
            {
                for (var n = held; n < notes.Count; n++)
                    notes[n] = notes[n] with { Length = notes[n].Length + length };
                continue;
            }

            held = notes.Count;
            if (words[i] == ".")
                continue;

            var volume = words[i].EndsWith('!') ? 1.4f : words[i].EndsWith('?') ? 0.6f : 1;
            foreach (var name in words[i].TrimEnd('!', '?').Split('+'))
                notes.Add(new Note(i * length, length, PitchOf(name), volume));
        }

        return notes;
    }

    private static float PitchOf(string name)
    {
        if (name == "x")
            return 1;

        var step = name.Length < 2 ? -1 : Steps.IndexOf(name[0]);
        if (step < 0 || name[0] == ' '
            || !int.TryParse(name.AsSpan(name[1] is '#' or 'b' ? 2 : 1), NumberStyles.None, CultureInfo.InvariantCulture, out var octave))
        {
            throw new FormatException($"a note like A3, F#4 or Bb2, not \"{name}\"");
        }

        step += name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return Synth.Semitones(step - 9 + (octave - 4) * 12);
    }
}
