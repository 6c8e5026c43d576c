namespace PexloGames;

/// <summary>The part of the screen that no cut-out covers, in shares of the whole. Cameras and widgets keep to it unless the player wants the whole screen.</summary>
static class SafeArea
{
    /// <summary>The preference that the settings menu writes.</summary>
    public const string TurnedOffKey = "LETTERBOX_TURNED_OFF_BY_PLAYER";

    const int tellsItsCutOuts = 28, hasCutOuts = 25;

    public static readonly Rect Whole = new(0, 0, 1, 1);

    /// <summary>For phones that have cut-outs and do not tell where.</summary>
    static readonly Rect usual = new(0.054187194f, 0, 0.89162564f, 1);

    public static bool IsTurnedOff => Preferences.Plain.GetBool(TurnedOffKey);

    /// <summary>Null where nothing is known of cut-outs.</summary>
    public static Rect? Find()
    {
        if (Platform.SystemVersion >= tellsItsCutOuts)
        {
            Debug.Log("Android level > 27");
            var safe = Screen.SafeArea;
            return new(safe.X / Screen.Width, safe.Y / Screen.Height, safe.Width / Screen.Width, safe.Height / Screen.Height);
        }
        if (Platform.SystemVersion < hasCutOuts || AspectWidgetResizer.GetCurrentAspect() == AspectRatio.Aspect4by3) return null;

        Debug.Log("Android level > 24");
        return usual;
    }
}
