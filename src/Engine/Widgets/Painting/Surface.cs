using System.Globalization;

namespace Engine;

/// <summary>
/// A drawn background for sprites, from content/surfaces.json. It consists of several layers: <c>round 16 | shadow 12 3 Deep 40% | fill
/// Raised 84% to Glass 90% | edge 1.25 Cream 42% to Cream 10%</c>. Some steps change the box for those that follow: grow 4 (outwards), lift
/// 4 (up from the bottom), sink 3 (down from the top, with all content). <c>own</c> is the sprite's colour, <c>light 20%</c> and <c>dark
/// 34%</c> modify a colour, and <c>= other</c> defines a second name.
/// </summary>
sealed class Surface
{
    sealed class Book
    {
        public readonly Dictionary<string, Surface> All = [];
        public readonly Dictionary<string, string> OtherNames = [];
        public readonly Dictionary<string, string?[]> States = [];
    }

    public enum StepKind { Shadow, Fill, Edge, Gloss, Grow, Lift, Sink }

    public readonly record struct Step(StepKind Kind, float A, float B, Ink Top, Ink Bottom);

    static readonly PerGame<Book> book = new(Read, lasting: true);

    public List<Step> Steps { get; } = [];
    public float Round { get; private set; }

    /// <summary>The distance by which content on the surface moves down with it.</summary>
    public float Sinks { get; private set; }

    public bool IsHollow => !Steps.Exists(static step => step.Kind == StepKind.Fill);

    public static Surface? Find(string name) => book.Value.All.GetValueOrDefault(name);

    public static string RealName(string name) => book.Value.OtherNames.GetValueOrDefault(name, name);

    /// <summary>The variant of the surface for a button that is hovered, pressed or disabled. Null if there is none.</summary>
    public static string? NameIn(ButtonState state, string name) =>
        book.Value.States.TryGetValue(name, out var names) ? names[(int)state] : null;

    Surface(string text)
    {
        foreach (string part in text.Split('|', StringSplitOptions.TrimEntries))
        {
            var words = new Queue<string>(part.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            string word = words.Dequeue();
            float a = Number(words), b = Number(words);
            if (word == "round")
            {
                Round = a;
                continue;
            }
            if (!Enum.TryParse<StepKind>(word, ignoreCase: true, out var kind))
                throw new FormatException($"there is no step '{word}'. There are: round, {string.Join(", ", Enum.GetNames<StepKind>()).ToLowerInvariant()}");

            Ink top = words.Count > 0 ? Ink.Read(words) : default;
            if (words.TryPeek(out string? to) && to == "to") words.Dequeue();
            Steps.Add(new(kind, a, b, top, words.Count > 0 ? Ink.Read(words) : top));
            if (kind == StepKind.Sink) Sinks += a;
        }
    }

    static float Number(Queue<string> words) =>
        words.TryPeek(out string? word) && float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && words.TryDequeue(out _)
            ? number : 0;

    static Book Read()
    {
        var read = new Book();
        if (!RunningGame.Current.Setup.Content.Has("surfaces")) return read;

        foreach (var (name, value) in Assets.Read("surfaces")?.Fields ?? [])
            try
            {
                if (value.Text.StartsWith('=')) read.OtherNames[name] = value.Text[1..].Trim();
                else read.All[name] = new Surface(value.Text);
            }
            catch (FormatException e)
            {
                Mistake.Tell(value, new Place(name), e.Message);
            }
        foreach (string name in read.All.Keys)
        {
            string?[] states = [.. Enum.GetNames<ButtonState>().Select(state => read.All.ContainsKey(InState(name, state)) ? InState(name, state) : null)];
            if (Array.Exists(states, static state => state is not null)) read.States[name] = states;
        }
        return read;
    }

    static string InState(string name, string state) => $"{name} {state.ToLowerInvariant()}";
}
