namespace Engine.Desktop;

/// <summary>
/// What the player did since the last step of the game: letters, turns of the wheel, and keys that may be up again. Some screens show several
/// pictures for a step, and slow machines take several steps for a picture. Each thing reaches the game once all the same.
/// </summary>
sealed class Moments
{
    readonly HashSet<Key> pressed = [], repeated = [];
    string letters = "";
    float wheel;
    bool isClicked;

    public void Press(Key key) => pressed.Add(key);
    public void Repeat(Key key) => repeated.Add(key);
    public void Type(string more) => letters += more;
    public void TurnWheel(float lines) => wheel += lines;
    public void Click() => isClicked = true;

    /// <summary>Call it before a step, when the game has heard which keys are held.</summary>
    public void Pass(Vector2 pointer, bool isPointerDown)
    {
        Input.SetPointer(pointer, isPointerDown || isClicked);
        foreach (var key in pressed) Input.Set(key, true);
        foreach (var key in repeated) Input.Repeat(key);
        if (letters != "") Input.Type(letters);
        Input.TurnWheel(wheel);
        pressed.Clear();
        repeated.Clear();
        (letters, wheel, isClicked) = ("", 0, false);
    }
}
