using System.Text.RegularExpressions;

namespace Engine;

/// <summary>One use of a content file: the values that its settings have there, and the object up to which its words can see names.</summary>
sealed partial class Scope(bool showsSamples, Scope? user = null, string file = "")
{
    public Dictionary<string, ContentNode> Settings { get; } = [];
    public SceneObject? Root { get; set; }

    /// <summary>For a picture of a single file: the rest of the game, which paths from / lead to, is not there.</summary>
    public bool IsShownAlone => showsSamples;

    /// <summary>Whether a file is used inside itself.</summary>
    public bool IsInside(string template) => template == file || user?.IsInside(template) == true;

    /// <summary>What a word says here. A sample, which begins with ~, says nothing in the game: pictures show it.</summary>
    public bool Says(ContentNode raw, Place place, out ContentNode value)
    {
        value = PutInSettings(raw, place);
        if (value.Kind != ContentKind.Text || !value.Text.StartsWith('~')) return true;

        value = value.WithText(value.Text[1..]);
        return showsSamples;
    }

    /// <summary><c>"$icon"</c> is the setting itself, whatever it is; inside a longer text it is put in as text.</summary>
    ContentNode PutInSettings(ContentNode node, Place place)
    {
        if (node.Kind != ContentKind.Text || !node.Text.Contains('$')) return node;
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
