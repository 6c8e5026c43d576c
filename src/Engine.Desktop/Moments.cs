using System.Text;

namespace Engine.Desktop;

/// <summary>
/// What the player did since the last step of the game: letters, turns of the wheel, and keys that may be up again. Some screens show several
/// pictures for a step, and slow machines take several steps for a picture. Each thing reaches the game once all the same.
/// </summary>
sealed class Moments
{
    readonly HashSet<Key> pressed = [], repeated = [];
    readonly Queue<(Vector2 At, bool IsDown)> turns = [];
    string letters = "";
    float wheel;
    bool isDown, isDownAtLast;
    Vector2 wentDownAt;
    int picturesInDoubt;

    public void Press(Key key) => pressed.Add(key);
    public void Repeat(Key key) => repeated.Add(key);

    /// <summary>Some keys give half a letter, which is none.</summary>
    public void Type(int letter)
    {
        if (Rune.TryCreate(letter, out var whole)) letters += whole;
    }

    public void TurnWheel(float lines) => wheel += lines;

    /// <summary>The left mouse button goes down or comes up.</summary>
    public void TurnButton(Vector2 at, bool down)
    {
        const float stillClick = 8;
        picturesInDoubt = 0;
        if (down == isDownAtLast)
        {
            if (!down) return;
            turns.Enqueue((at, false)); // nobody has told that it came up
        }
        else if (!down && Vector2.Distance(at, wentDownAt) > stillClick) turns.Enqueue((at, true)); // or a quick drag would be seen to go nowhere
        turns.Enqueue((at, down));
        isDownAtLast = down;
        if (down) wentDownAt = at;
    }

    /// <summary>
    /// Whether the button is down now. If somebody tells each turn, he may know of one a picture earlier, and this counts only if he says
    /// nothing more: the window has lost the button to another one, or a finger has taken its place.
    /// </summary>
    public void CheckButton(Vector2 at, bool down, bool isEachTurnTold)
    {
        const int longestDoubt = 2;
        if (down == isDownAtLast) picturesInDoubt = 0;
        else if (!isEachTurnTold || ++picturesInDoubt > longestDoubt) TurnButton(at, down);
    }

    /// <summary>Call it before a step, when the game has heard which keys are held.</summary>
    public void Pass(Vector2 pointer)
    {
        if (turns.TryDequeue(out var turn)) (pointer, isDown) = turn; // one in each step, or the game would see nothing of a click
        Input.SetPointer(pointer, isDown);
        foreach (var key in pressed) Input.Set(key, true);
        foreach (var key in repeated) Input.Repeat(key);
        if (letters != "") Input.Type(letters);
        Input.TurnWheel(wheel);
        pressed.Clear();
        repeated.Clear();
        (letters, wheel) = ("", 0);
    }
}
