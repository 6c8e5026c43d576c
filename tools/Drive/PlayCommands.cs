/*
 * Turns one script line, already split into a verb and its words, into input through the
 * ScriptedPlayer or into text on the console. Do matches the verb together with the number of
 * words, so one verb can have several forms, and it returns false when none fits. Longer routines
 * such as Begin and Listen are built from the same presses, taps and runs as the single commands.
 * Listen lets time pass itself, since it has to see how the game answers each tap.
 */
using System.Numerics;
using Engine;
using PexloGames;
using static ICommands;

/// <summary>Commands for what a player does with keys and mouse, and questions about objects.</summary>
sealed class PlayCommands(RunningGame game, ScriptedPlayer player, RealPace pace, int height) : ICommands
{
    public bool Do(string verb, string[] words)
    {
        switch (verb, words)
        {
            case ("run", [var seconds]): player.Run(Number(seconds)); break;
            case ("live", _): pace.Begin(); break;
            case ("hold", [var key, var seconds]): player.Hold(KeyOf(key), Number(seconds)); break;
            // This sets the key and runs no frames, so the commands that follow run with it down
            // until "up" names it. "hold" takes its duration with it instead.
            case ("down" or "up", [var key]):
                using (game.Enter()) Input.Set(KeyOf(key), verb == "down");
                break;
            case ("press", [var key]): player.Press(KeyOf(key)); break;
            case ("type", _): player.Type(string.Join(' ', words)); break;
            case ("click", _): player.Click(string.Join(' ', words)); break;
            case ("tap", [var x, var y]): player.Tap(Point(x, y)); break;
            case ("drag", [var x1, var y1, var x2, var y2]): player.Drag(Point(x1, y1), Point(x2, y2)); break;
            case ("drag", [var x1, var y1, var x2, var y2, var seconds]): DragAndHold(Point(x1, y1), Point(x2, y2), Number(seconds)); break;
            case ("wheel", [var lines]): player.Turn(Number(lines)); break;
            case ("begin", _): Begin(); break;
            case ("listen", _): Listen(); break;
            case ("follow", [var seconds]): new ArrowFollower(game, player, withMouse: false).Follow(Number(seconds)); break;
            case ("follow", [var seconds, "mouse"]): new ArrowFollower(game, player, withMouse: true).Follow(Number(seconds)); break;
            case ("fight", [var seconds, var blocks]): new Fighter(game, player).Fight(Number(seconds), Number(blocks)); break;
            case ("tree", _): Console.Write(player.Tree(words.Length == 0 ? null : string.Join(' ', words))); break;
            case ("get", _): Console.WriteLine($"{string.Join(' ', words)} = {ScriptedPlayer.ToText(player.Get(string.Join(' ', words)))}"); break;
            // The last word is the time limit and the words before it form the path: "until A B 5"
            // waits up to 5 seconds for "A B". Only null and false count as not yet there, so a
            // number 0 ends the wait too. A timeout is printed, and the script goes on.
            case ("until", [.. var path, var seconds]):
                string what = string.Join(' ', path);
                if (!player.RunUntil(() => player.Get(what) is not (null or false), Number(seconds))) Console.WriteLine($"{what} did not come");
                break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// The second touch still presses, so the pointer rests at the target while the frames run. The
    /// release has to come after Run, or nothing would be held.
    /// </summary>
    void DragAndHold(Vector2 from, Vector2 to, float seconds)
    {
        player.Touch(from, true);
        player.Touch(to, true);
        player.Run(seconds);
        player.Touch(to, false);
    }

    /// <summary>
    /// The order follows the scenes: the confirm button is clicked after the wait for "Start", and
    /// the keys are pressed after the wait for "Base". Listen comes last, to tap through what is
    /// said there.
    /// </summary>
    void Begin()
    {
        player.RunUntil(() => Scenes.Active.Name == "Start", 20);
        player.Run(3);
        player.Click("Interface/Look/Paper/Confirm");
        player.RunUntil(() => Scenes.Active.Name == "Base", 20);
        player.Run(3);
        player.Press(Key.Space); // the first only asks
        player.Press(Key.Space);
        player.Run(3);
        Listen();
    }

    void Listen()
    {
        const int pauseBetweenSpeakers = 4;

        // A step runs half a second, so four quiet steps in a row, about 2 seconds, end the loop;
        // a shorter gap between two speakers sets the count back to 0. The 200 steps limit it to
        // about 100 seconds of these runs.
        for (int steps = 0, quietFor = 0; steps < 200 && quietFor < pauseBetweenSpeakers; steps++)
        {
            quietFor = IsSpokenTo() ? 0 : quietFor + 1;
            if (quietFor == 0) player.Tap(Point("600", "300"));
            if (player.Get("MainSceneUIManager.Instance.CurrentPopup") is RankUpPopup) player.Press(Key.Enter);
            player.Run(0.5f);
        }
    }

    /// <summary>
    /// An open or announced rank-up counts as speech, so Listen does not stop before the popup has
    /// come and been closed with Enter.
    /// </summary>
    bool IsSpokenTo()
    {
        using (game.Enter()) return DialogueManager.Instance is { IsRunning: true } || RankUpManager.HasNews || MainSceneUIManager.Instance?.CurrentPopup is RankUpPopup;
    }

    /// <summary>A digit is the key with that digit, and not the one with that number in the list of keys.</summary>
    static Key KeyOf(string name) => Enum.Parse<Key>(name is [>= '0' and <= '9'] ? "Digit" + name : name);

    /// <summary>
    /// Scripts count y from the opposite edge to the player's points: with a height of 1080, "300"
    /// becomes 780.
    /// </summary>
    Vector2 Point(string x, string y) => new(Number(x), height - Number(y));
}
