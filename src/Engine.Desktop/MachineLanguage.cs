namespace Engine.Desktop;

/// <summary>The language that the computer speaks. The runtime does not know it, because the game formats everything alike everywhere.</summary>
public static class MachineLanguage
{
    /// <summary>Two letters, such as "de", or nothing.</summary>
    public static string Code
    {
        get
        {
            string name = Machine.Now.Language;
            return name.Length >= 2 && (name.Length == 2 || !char.IsLetter(name[2])) ? name[..2].ToLowerInvariant() : "";
        }
    }
}
