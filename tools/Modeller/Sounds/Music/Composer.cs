namespace Modeller.Sounds;

/// <summary>
/// Writes minutes of music from a page of rules. Sections return as the form says, each time with other chords, players and ornaments,
/// so that nobody tires of them.
/// </summary>
sealed class Composer
{
    readonly Words head;
    readonly Words[] sections, parts;
    readonly Words tune;
    readonly Scale scale;
    readonly double beats;
    readonly List<Note> notes = [];

    public Composer(Words head, IReadOnlyList<Words> lines)
    {
        this.head = head;
        sections = [.. lines.Where(line => line.Kind == "section")];
        parts = [.. lines.Where(line => line.Kind == "part")];
        tune = lines.First(line => line.Kind == "lead");
        scale = new Scale(head.Text("mode", "major"), Notes.Parse(head.Text("key", "C4")));
        beats = head.Number("beats", 4);
    }

    public int Bars { get; private set; }

    public IReadOnlyList<Note> Compose()
    {
        var dice = new Dice(head.Name + head.Text("seed", "1"));
        var melody = new Melody(tune, scale, beats, (int)head.Number("slots", 8), notes, dice);
        var backing = parts.Select(part => new Accompaniment(part, scale, beats, head.Number("bpm", 90), notes, dice)).ToList();
        string[] form = head.Text("form", "A").Split(',');
        double wanted = head.Number("minutes", 3) * head.Number("bpm", 90) / beats * 0.85;
        var visits = new Dictionary<string, int>();

        for (int i = 0; Bars < wanted || i % form.Length != 0; i++)
        {
            var section = sections.First(section => section.Name == form[i % form.Length]);
            int visit = visits[section.Name] = visits.GetValueOrDefault(section.Name) + 1;
            Write(section, visit, i, backing, melody, dice);
        }
        return notes;
    }

    void Write(Words section, int visit, int place, List<Accompaniment> backing, Melody melody, Dice dice)
    {
        string[] progressions = section.Text("chords", "1").Split('|');
        Chord[] chords = [.. progressions[(visit - 1) % progressions.Length].Split(',').Select(Chord.Parse)];
        scale.Shift = (int)section.Number("shift", 0);
        melody.Begin(section.Name, visit, place);
        bool sings = section.Number("lead", 1) != 0 && !(visit > 1 && dice.Next() < 0.12);
        var playing = backing.Where(part => part.Plays(section.Name) && !part.Rests()).ToList();
        for (int bar = 0; bar < chords.Length; bar++, Bars++)
        {
            var moment = new Moment(chords[bar], Bars * beats, bar, chords.Length, visit);
            foreach (var part in playing) part.Play(moment);
            if (sings) melody.Sing(moment);
        }
    }
}

/// <summary>One bar of a section: its chord, the beat it begins with, and how often the section has come by now.</summary>
readonly record struct Moment(Chord Chord, double Beat, int Bar, int Bars, int Visit)
{
    /// <summary>Rises to the middle of the section and falls again.</summary>
    public double Arch => SteadyMath.Sin((Bar + 0.5) / Bars / 2);
}
