namespace Engine;

/// <summary>
/// Stored settings and progress of the player. Values are read from memory, and changes are written once per frame in one transaction while
/// the picture is drawn, so the file is intact however the game ends.
/// </summary>
public static class Preferences
{
    static readonly PerGame<PreferenceBook> book = new(() => PreferenceBook.Open(RunningGame.Current.Setup.Saves), lasting: true);

    internal static PreferenceBook Book => book.Value;

    public static PreferenceStore Plain => book.Value.Plain;

    /// <summary>
    /// For values that players should not change: they are not readable in the file, and changed ones are ignored. Not for secrets.
    /// </summary>
    public static PreferenceStore Protected => book.Value.Protected;

    /// <summary>True while the game starts again after everything was deleted, so that no old value is saved again.</summary>
    public static bool RefusesWrites
    {
        get => book.Value.RefusesWrites;
        set => book.Value.RefusesWrites = value;
    }

    /// <summary>A message for the player about his saves. Null when he has seen it.</summary>
    public static SaveNews? News
    {
        get => book.Value.News;
        set => book.Value.News = value;
    }

    /// <summary>
    /// Saves all changes of the call in one transaction, even if something saves in between. If the game ends during a purchase, the player
    /// has either the money or the goods. If the call fails with an exception, all values are as before.
    /// </summary>
    public static void SaveTogether(Action changes) => book.Value.HoldWhile(changes);

    /// <summary>Reads the saves again and replaces all values in memory. The caller has to restart the game.</summary>
    public static void OpenAgain()
    {
        book.Value.Close();
        book.Value = PreferenceBook.Open(RunningGame.Current.Setup.Saves);
    }
}
