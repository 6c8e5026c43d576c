using System.Numerics;
using Engine;
using PexloGames;

/// <summary>Rides or walks along the arrows with the keys, or with the mouse on the stick, as a player does who looks where they lead.</summary>
sealed class ArrowFollower(RunningGame game, ScriptedPlayer player, bool withMouse)
{
    /// <summary>How far ahead he looks: at least, and at most where the way is straight.</summary>
    const float nearest = 2, farthest = 5;

    /// <summary>The cosine of the angle up to which the way counts as straight, and the angle up to which he does, in radians.</summary>
    const float straightWay = 0.8f, straightAhead = 0.12f;

    /// <summary>How far the mouse pulls the stick, in pixels.</summary>
    const float stickRange = 60;

    const float arrivalDistance = 2.5f, secondsPerLook = 0.1f;

    /// <summary>Whoever has not come this far since the last look stands. After some time he steps back.</summary>
    const float leastMove = 0.1f, secondsToStepBack = 1.2f;

    /// <summary>Ends where the arrows end, at the latest after that many seconds.</summary>
    public void Follow(float seconds)
    {
        bool isUnderway = true;
        float stoodFor = 0f;
        var stoodAt = Vector3.Zero;
        for (float passed = 0; passed < seconds && isUnderway; passed += secondsPerLook)
        {
            using (game.Enter()) isUnderway = Steer();
            player.Run(secondsPerLook);
            if (player.Get("Game.LocalRider.Object.Position") is not Vector3 here) continue; // he is still on his way into the world

            stoodFor = Vector3.Distance(here, stoodAt) < leastMove ? stoodFor + secondsPerLook : 0;
            stoodAt = here;
            if (stoodFor < secondsToStepBack) continue;

            using (game.Enter()) Hold(ahead: -1, side: 0);
            player.Run(secondsToStepBack);
            (passed, stoodFor) = (passed + secondsToStepBack, 0);
        }
        using (game.Enter()) Hold(ahead: 0, side: 0);
        player.Frames(1); // or the next tap would go on pulling the stick
        Console.WriteLine($"{(isUnderway ? "underway" : "no more arrows")} at {player.Get("Game.LocalRider.Object.Position")}");
    }

    /// <summary>Returns false if there are no arrows any more.</summary>
    bool Steer()
    {
        if (Game.LocalRider is not { } rider
            || OversightModel.Instance.StoryQuestController.drawNavPath.Alive() is not { IsDrawing: true, line: { Enabled: true, PointCount: > 1 } line })
            return false;

        var here = rider.Object.Position;
        var way = line.points.Take(line.PointCount).ToList();
        int at = way.IndexOf(way.MinBy(point => Flat(point - here).Length()));
        while (at + 1 < way.Count && !IsFarEnough(way[at] - here, way[at + 1] - way[at])) at++;
        var next = way[at] - here;
        var ahead = (rider.MountedDino?.Object ?? Camera.Main!.Object).Forward;
        float turn = MathF.Atan2(ahead.Z * next.X - ahead.X * next.Z, Vector3.Dot(Flat(ahead), Flat(next)));
        bool isThere = at + 1 == way.Count && Flat(next).Length() < arrivalDistance;
        Hold(isThere ? 0 : 1, MathF.Abs(turn) < straightAhead ? 0 : MathF.Sign(turn));
        return !isThere;
    }

    /// <summary>He does not cut corners: behind them there may be water.</summary>
    static bool IsFarEnough(Vector3 point, Vector3 thence)
    {
        float far = Flat(point).Length();
        return far > farthest || far > nearest && Vector3.Dot(Flat(point).Normalised(), Flat(thence).Normalised()) < straightWay;
    }

    void Hold(int ahead, int side)
    {
        if (withMouse)
        {
            HoldStick(new(side, ahead));
            return;
        }
        Input.Set(Key.W, ahead > 0);
        Input.Set(Key.S, ahead < 0);
        Input.Set(Key.A, side < 0);
        Input.Set(Key.D, side > 0);
    }

    static void HoldStick(Vector2 way)
    {
        if (Objects.Named("Moving/Joystick") is not { IsActive: true } stick || stick.GetAbove<Interface>() is not { } screen) return;

        var middle = screen.ToScreen(stick.Position);
        if (!Input.PointerIsHeld) Input.SetPointer(middle, way != default);
        else Input.SetPointer(middle + way * stickRange, way != default);
    }

    static Vector3 Flat(Vector3 way) => way with { Y = 0 };
}
