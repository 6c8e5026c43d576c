using System.Text.RegularExpressions;

namespace Engine;

/// <summary>One use of a content file, with the values of its settings. It also limits which objects its references can find.</summary>
sealed partial class Scope(bool showsSamples, Scope? user = null, string file = "")
{
    public Dictionary<string, ContentNode> Settings { get; } = [];
    public SceneObject? Root { get; set; }

    /// <summary>True if a single file is drawn. Then paths that start with / lead nowhere, because the rest of the game is missing.</summary>
    public bool IsShownAlone => showsSamples;

    /// <summary>True if the file is used inside itself.</summary>
    public bool IsInside(string template) => template == file || user?.IsInside(template) == true;

    /// <summary>Replaces settings by their values. Returns false for samples, which start with ~, unless a picture of the file is drawn.</summary>
    public bool Resolve(ContentNode raw, Place place, out ContentNode value)
    {
        value = raw.Kind == ContentKind.Text && raw.Text.Contains('$') ? PutInSettings(raw, place) : raw;
        if (value.Kind != ContentKind.Text || !value.Text.StartsWith('~')) return true;

        value = value.WithText(value.Text[1..]);
        return showsSamples;
    }

    /// <summary><c>"$icon"</c> is replaced by the setting's value of any type. Inside a longer text it is inserted as text.</summary>
    ContentNode PutInSettings(ContentNode node, Place place)
    {
        if (SettingName().Match(node.Text) is { Success: true } whole && whole.Length == node.Text.Length) return Setting(whole.Groups[1].Value) ?? node;

        string text = SettingName().Replace(node.Text, match => Setting(match.Groups[1].Value)?.AsText ?? "");
        return node.WithText(text.Contains('~') ? "~" + text.Replace("~", "") : text);

        ContentNode? Setting(string name)
        {
            if (Settings.TryGetValue(name, out var value)) return value;
            Mistake.Tell(node, place, $"there is no setting '{name}'. There are: {Mistake.Choice(name, Settings.Keys)}");
            return null;
        }
    }

    [GeneratedRegex(@"\$([a-z]\w*)")] private static partial Regex SettingName();
}
