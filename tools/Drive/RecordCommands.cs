/*
 * Takes pictures of the window, collects frames for a contact sheet, holds the camera at a chosen
 * view and records the sound. The sheet and the recorder outlive a single command: frames gather
 * until "sheet" writes and clears them, and a recording runs until the next "record" saves it.
 */
using System.Numerics;
using Engine;
using Engine.Desktop;
using PexloGames;
using static ICommands;

/// <summary>Commands for pictures and sound.</summary>
sealed class RecordCommands(RunningGame game, ScriptedPlayer player, GameWindow window) : ICommands
{
    readonly ContactSheet sheet = new();
    MixRecorder? recorder;

    public bool Do(string verb, string[] words)
    {
        switch (verb, words)
        {
            case ("shot", [var file]): window.SavePicture(file); break;
            case ("shots", [var file, var count, var every]):
                // The given extension is dropped and the count starts at 1, so "a.jpg" gives
                // a-1.png, a-2.png and so on.
                Repeat(count, every, i => window.SavePicture(Path.ChangeExtension(file, null) + $"-{i}.png"));
                break;
            case ("frame", _): sheet.Add(window); break;
            case ("frames", [var count, var every]): Repeat(count, every, _ => sheet.Add(window)); break;
            case ("sheet", [var file, var perRow]): sheet.Save(file, int.Parse(perRow)); break;
            case ("sheet", [var file, var perRow, var middle]): sheet.Save(file, int.Parse(perRow), Number(middle)); break;
            case ("camera", ["off"]):
                using (game.Enter()) Objects.DestroyNow(Camera.Main!.Object.Get<HeldView>());
                break;
            case ("camera", [var x, var y, var z, var toX, var toY, var toZ]):
                using (game.Enter()) Look(Vector(x, y, z), Vector(toX, toY, toZ), null);
                break;
            case ("beside", [var right, var up, var ahead, .. var still]):
                using (game.Enter())
                {
                    var body = Game.LocalRider!.MountedDino?.Object ?? Game.LocalRider.Object;
                    // The offset is turned with the body once, now; a later turn of the body does
                    // not swing the camera round. The view aims at 0.7 of the camera's height: 2
                    // up looks at a point 1.4 above the body.
                    Vector3 from = Vector3.Transform(Vector(right, up, ahead), body.Rotation), to = new(0, Number(up) * 0.7f, 0);
                    // Without a further word the view moves along with the body. With one, the
                    // body's present position is added and the view stays there.
                    if (still is []) Look(from, to, body);
                    else Look(body.Position + from, body.Position + to, null);
                }
                break;
            case ("record", [.. var name]):
                // The old recorder is saved first, because only Save writes the final length into
                // its header and closes the file. Without a name no recorder takes its place,
                // which ends the recording.
                recorder?.Save();
                using (game.Enter()) AudioListener.Speakers = recorder = name is [var wav] ? new MixRecorder(wav) : null;
                break;
            default: return false;
        }
        return true;
    }

    static void Look(Vector3 place, Vector3 sees, SceneObject? with)
    {
        var eye = Camera.Main!.Object;
        // An existing view is reused, so a second camera command moves it instead of adding
        // another component to the same camera.
        var view = eye.Get<HeldView>() ?? eye.Add<HeldView>();
        view.place = place;
        view.sees = sees;
        view.with = with;
    }

    static Vector3 Vector(string x, string y, string z) => new(Number(x), Number(y), Number(z));

    void Repeat(string count, string everySeconds, Action<int> what)
    {
        // Time also runs after the last picture: 3 pictures every 0.5 seconds are taken at 0, 0.5
        // and 1, and the command ends at 1.5.
        for (int i = 1; i <= int.Parse(count); i++)
        {
            what(i);
            player.Run(Number(everySeconds));
        }
    }
}
