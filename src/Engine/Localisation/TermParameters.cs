namespace Engine;

/// <summary>The values for each <c>{NAME}</c> in the text of the label beside it.</summary>
public sealed class TermParameters : Component
{
    public List<TermParameter> list = [];

    /// <summary>Changes the first parameter of this name, which is the one that is shown, and updates the label.</summary>
    public void Set(string name, string value)
    {
        if (list.Find(parameter => parameter.name == name) is { } known) known.value = value;
        else list.Add(new TermParameter { name = name, value = value });
        Object.Get<LocalisedLabel>()?.Refresh();
    }

    public string PutInto(string text)
    {
        for (int i = 0; i < list.Count; i++)
            if (text.Contains('{')) text = text.Replace("{" + list[i].name + "}", list[i].value);
        return text;
    }
}

[ContentRecord]
public sealed class TermParameter
{
    public string name = "";
    public string value = "";
}
