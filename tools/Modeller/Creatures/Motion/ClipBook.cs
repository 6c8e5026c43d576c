/*
 * Parses the text of all clips into descriptions, tunings and reusable blocks, then picks what
 * suits a creature. The constructor goes through the lines once, in order: a line that starts
 * nothing new belongs to the open block or, without one, to the latest clip. Block lines are kept
 * unread until a "+" line plays them into a clip, so a block must be written above its first use.
 * For and TuningFor only read what the constructor has gathered.
 */
using System.Text.RegularExpressions;

namespace Modeller.Creatures;

/// <summary>Reads the text about all clips. How it is written stands at its top.</summary>
sealed partial class ClipBook
{
    // Keeps a quoted name in one piece.
    const char hardSpace = '\u00a0';

    readonly List<ClipDescription> clips = [];
    readonly Dictionary<string, Dictionary<string, float[]>> tunings = [];
    readonly Dictionary<string, List<Line>> blocks = [];

    public ClipBook(string text)
    {
        // The block that takes the following lines. Another block replaces it and a clip closes
        // it, while a tune line leaves it open.
        List<Line>? block = null;
        foreach (var line in Line.Read(QuotedName().Replace(text, name => name.Value.Trim('"').Replace(' ', hardSpace))))
            switch (line.Word)
            {
                case "tune": Tune(line); break;
                case "block": blocks[line.Arguments[0]] = block = []; break;
                case "clip":
                    block = null;
                    clips.Add(Begin(line));
                    break;
                default:
                    if (block != null) block.Add(line);
                    else Read(clips[^1], line, 1, 1);
                    break;
            }
    }

    /// <summary>
    /// Of the descriptions with one name only the best fit stays: a Walk for the rig's kind (2)
    /// beats a Walk for all (1). On a tie the one written first wins.
    /// </summary>
    public IEnumerable<ClipDescription> For(Rig rig) =>
        clips.Where(clip => clip.Fits(rig) > 0).GroupBy(clip => clip.Name).Select(same => same.MaxBy(clip => clip.Fits(rig))!);

    public Tuning TuningFor(Anatomy anatomy, float scale) =>
        new(tunings.GetValueOrDefault(anatomy.Species, []), tunings.GetValueOrDefault(anatomy.Kind, []), scale);

    void Tune(Line line)
    {
        // Several lines for the same species or kind add to one tuning; an option given again
        // replaces the earlier value.
        if (!tunings.TryGetValue(line.Arguments[0], out var tuning)) tunings[line.Arguments[0]] = tuning = [];
        foreach (var (name, value) in line.Options) tuning[name] = Numbers(value);
    }

    static ClipDescription Begin(Line line)
    {
        // "clip Roar all 2 hold" lasts 2 seconds, begins in Idle and ends in its own last pose.
        // Without hold it would also end in Idle, and a loop joins nothing unless told to.
        bool loop = line.Arguments.Contains("loop"), hold = line.Arguments.Contains("hold");
        return new(Name(line.Arguments[0]), line.Arguments[1].Split(','), line.Number(2), loop, hold)
        {
            From = Other("from", loop ? null : "Idle"),
            To = Other("to", loop || hold ? null : "Idle"),
            Mirror = Other("mirror", null),
            Seated = line.Arguments.Contains("seated"),
        };

        string? Other(string option, string? otherwise)
        {
            // A written "none" switches off the Idle that a one-shot would otherwise get.
            string name = line.Text(option, otherwise ?? "none");
            return name == "none" ? null : Name(name);
        }
    }

    /// <summary>
    /// The amount and cycles of a "+" line reach only the waves of the block; its keys, gait and
    /// curves are taken as written.
    /// </summary>
    void Read(ClipDescription clip, Line line, float amount, float cycles)
    {
        switch (line.Word)
        {
            case "+":
                foreach (var part in blocks[line.Arguments[0]]) Read(clip, part, line.Number("amount", 1), line.Number("cycles", 1));
                break;
            case "~": AddWave(clip, line, amount, cycles); break;
            case "gait": clip.Gait = Gait.Read(line); break;
            case "curve": clip.Curves[Name(line.Arguments[0])] = [.. line.Points.Select(point => (point[0], point[1]))]; break;
            default: AddKeys(clip, line); break;
        }
    }

    // "~ control.axis size cycles phase"
    static void AddWave(ClipDescription clip, Line line, float amount, float cycles)
    {
        string[] name = line.Arguments[0].Split('.');
        // The letter after the dot counts from x, so "head.y" gives 1, and a name without a dot
        // moves axis 0.
        int axis = name.Length < 2 ? 0 : name[1][0] - 'x';
        foreach (var (control, mirrored) in Find(name[0]))
            clip.Waves.Add(new(control, axis, line.Number(1) * amount * (mirrored && axis > 0 ? -1 : 1), line.Number(2) * cycles,
                line.Arguments.Length > 3 ? line.Number(3) : 0, line.Number("lag", 0), line.Number("from", -1), line.Number("to", -1)));
    }

    // "time control=x,y,z @Event @Event=value"
    static void AddKeys(ClipDescription clip, Line line)
    {
        float time = Line.Number(line.Word);
        foreach (var (name, value) in line.Options.Where(option => option.Key[0] != '@'))
            foreach (var (control, mirrored) in Find(name))
            {
                // ".5 arms=10,20" gives the left arm (10, 20, 0) and the right arm (10, -20, 0):
                // missing numbers are 0, and the right side turns and leans the other way.
                float[] numbers = Numbers(value);
                var vector = new Vector3(numbers[0], numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2));
                clip.Keys.Add((time, control, mirrored ? vector * new Vector3(1, -1, -1) : vector));
            }
        // Events without a value arrive as arguments, those with one as options, whose value must
        // be a whole number.
        foreach (string call in line.Arguments) clip.Events.Add(new(time, call.TrimStart('@')));
        foreach (var (name, value) in line.Options.Where(option => option.Key[0] == '@')) clip.Events.Add(new(time, name[1..], int.Parse(value)));
    }

    /// <summary>
    /// One word may move a pair of controls. Other names must match a Control, in upper or lower
    /// case, or the parse throws.
    /// </summary>
    static (Control Control, bool Mirrored)[] Find(string name) => name switch
    {
        "arms" => [(Control.ArmL, false), (Control.ArmR, true)],
        "elbows" => [(Control.ElbowL, false), (Control.ElbowR, true)],
        _ => [(Enum.Parse<Control>(name, true), false)],
    };

    static float[] Numbers(string text) => [.. text.Split(',').Select(Line.Number)];

    static string Name(string word) => word.Replace(hardSpace, ' ');

    [GeneratedRegex("\"[^\"]*\"")]
    private static partial Regex QuotedName();
}
