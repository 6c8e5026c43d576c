namespace Engine;

/// <summary>
/// What the game remembers from one start to the next. Everything is read from memory; what changed goes to disk once per frame, in
/// one piece, while the picture is drawn. However the game ends, it comes back whole.
/// </summary>
public static class Preferences
{
    static readonly PerGame<PreferenceBook> book = new(() => PreferenceBook.Open(RunningGame.Current.Setup.Saves), lasting: true);

    internal static PreferenceBook Book => book.Value;

    public static PreferenceStore Plain => book.Value.Plain;

    /// <summary>Its values cannot be read in the file at a glance, and what somebody changed there counts as gone. It is no place for secrets.</summary>
    public static PreferenceStore Protected => book.Value.Protected;

    /// <summary>While the game starts over after everything was deleted, nothing of the old one gets written back.</summary>
    public static bool RefusesWrites
    {
        get => book.Value.RefusesWrites;
        set => book.Value.RefusesWrites = value;
    }

    /// <summary>What the player should know about his saves. Null once he was told.</summary>
    public static SaveNews? News
    {
        get => book.Value.News;
        set => book.Value.News = value;
    }

    /// <summary>
    /// What this changes goes to disk in one piece, whoever asks for a save meanwhile: a game that ends in the middle of a purchase has
    /// either the money or the goods.
    /// </summary>
    public static void SaveTogether(Action changes) => book.Value.HoldWhile(changes);

    /// <summary>Reads the saves once more, in place of all that this game knows. Whoever does this starts the game over.</summary>
    public static void OpenAgain()
    {
        book.Value.Close();
        book.Value = PreferenceBook.Open(RunningGame.Current.Setup.Saves);
    }
}
