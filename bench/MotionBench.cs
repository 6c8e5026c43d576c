/*
 * Checks how evenly motion is drawn when pictures and steps come at different rates. Passer and
 * Turner move by a fixed amount each step and Sign follows the passer on the screen, so where each
 * should be at any time is known. Run prepares the scene once, measures the cost of a picture, and
 * then calls Measure for each rate. Measure feeds the window uneven times and compares, while the
 * main camera renders, what is drawn with what is due. Spread turns these differences into an
 * error in parts of a step.
 */
using Engine.Desktop;
using PexloGames.Tests;

/// <summary>
/// Something passes the valley evenly while the view turns evenly, on screens of many speeds: how far from where it should be is it drawn,
/// and how far from it the sign that hangs over it? Beside it, the same if each picture showed the last step.
/// </summary>
static class MotionBench
{
    const float seconds = 4, secondsToSettle = 2, wayOfStep = 0.05f, turnOfStep = 0.25f;

    /// <summary>A clock tells a little early or late when a picture comes.</summary>
    static readonly double[] jitter = [0.0004, -0.0005, 0.0001, 0.0005, -0.0002, -0.0004, 0.0003];

    sealed class Passer : Component
    {
        protected override void Tick() => Object.Position += new Vector3(wayOfStep, 0, 0);
    }

    sealed class Turner : Component
    {
        protected override void LateTick() => Object.Rotation = Turn.By(new(0, turnOfStep, 0)) * Object.Rotation;
    }

    sealed class Sign : Component, IWorldFollower
    {
        /// <summary>
        /// Must be set right after the component is added, since FollowWorld reads it without a
        /// check.
        /// </summary>
        public SceneObject over = null!;

        void IWorldFollower.FollowWorld() => Object.Position = Interface.Main!.Over(over.Position, Camera.Main!);
    }

    /// <summary>The smallest and the largest value, whose distance is the error: being always a little late is not seen.</summary>
    struct Spread
    {
        float least, most;
        /// <summary>
        /// Without it the zeros of a fresh Spread would count as a value and widen the range.
        /// </summary>
        bool isSet;

        public void Add(float value)
        {
            (least, most) = isSet ? (MathF.Min(least, value), MathF.Max(most, value)) : (value, value);
            isSet = true;
        }

        /// <summary>
        /// Half the range, in hundredths of a step: values from 0.1 to 0.2 give 5.0 %. A constant
        /// lag gives 0.
        /// </summary>
        public readonly string Share => $"{(most - least) / 2 * 100,4:0.0} %";
    }

    public static void Run()
    {
        var game = GameStart.New(Path.GetFullPath("content"), waitsForBackground: true);
        using var window = new GameWindow(game, "Bench", 1280, 720) { PassesInput = false };
        PictureBench.WalkToTheBase(new ScriptedPlayer(game, () => window.RunFrame(draw: false)));
        SceneObject passer, eye, sign;
        using (game.Enter())
        {
            GraphicsManager.ChangeQualityLevel(0);
            // The brains must not steer the camera, or Turner's even turn would not be the only
            // one.
            foreach (var brain in Objects.All<CameraBrain>()) brain.Enabled = false;
            eye = Camera.Main!.Object;
            eye.Add<Turner>();
            passer = Objects.Create<Passer>().Object;
            sign = new SceneObject("Sign");
            sign.SetParent(Interface.Main!.Object);
            sign.Layer = LayerTable.Widgets;
            sign.Add<Sign>().over = passer;
        }
        MeasureCost(game, window);
        int[] rates = [45, 60, 75, 90, 100, 120, 144, 165, 240];
        foreach (int rate in rates.Take(Timing.Times(rates.Length))) Measure(game, window, rate, passer, eye, sign);
    }

    /// <summary>What a picture between two steps takes before it reaches the renderer, beside a whole one and beside the step.</summary>
    static void MeasureCost(RunningGame game, GameWindow window)
    {
        int steps = Timing.Times(300), settled = steps / 2;
        using var _ = game.Enter();
        var painter = Pictures.Painter;
        // With nothing painted, the times end where the renderer would begin. The real painter is
        // put back below, before the rates are measured.
        Pictures.Painter = new IdlePainter();
        var all = new List<(double Step, double Whole, double Between, long Bytes)>();
        for (int i = 0; i < steps; i++)
        {
            double step = Timing.Milliseconds(() => window.RunFrame(draw: false));
            Inbetweens.Wanted = 1;
            double whole = Timing.Milliseconds(window.Draw);
            Inbetweens.Wanted = 0.5f;
            long before = GC.GetAllocatedBytesForCurrentThread();
            // Drawn twice at the same half step: once to count the bytes, once for the time, so
            // that neither measurement disturbs the other.
            window.Draw();
            long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            all.Add((step, whole, Timing.Milliseconds(window.Draw), bytes));
        }
        Pictures.Painter = painter;
        // The first half only warms up, and would raise the medians.
        all.RemoveRange(0, settled);
        Console.WriteLine($"a picture between two steps takes {Middle(static one => one.Between):0.00} ms and {Middle(static one => one.Bytes):0} bytes, "
            + $"a whole one {Middle(static one => one.Whole):0.00} ms, the step {Middle(static one => one.Step):0.00} ms");

        double Middle(Func<(double Step, double Whole, double Between, long Bytes), double> of) => all.Select(of).Order().ElementAt(all.Count / 2);
    }

    static void Measure(RunningGame game, GameWindow window, int rate, SceneObject passer, SceneObject eye, SceneObject sign)
    {
        Spread thing = default, view = default, hanging = default, lastStep = default;
        float begun = 0, yaw = 0, turned = 0;
        bool isDrawn = false;
        double clock = 0, shownAt = 0;
        void Look(Camera camera)
        {
            // Other cameras render too; only the first look of the main one counts for each
            // picture.
            if (camera != Camera.Main || isDrawn) return;

            isDrawn = true;
            // Takes the short way round: from 359.9 to 0.1 degrees is a turn of 0.2, not of
            // -359.8. This must also run while things settle, or the turn of those pictures would
            // be missing from the sum.
            turned += MathF.IEEERemainder(eye.Angles.Y - yaw, 360);
            yaw = eye.Angles.Y;
            // The due place follows from the even time of the picture, not from the clock with its
            // jitter.
            float due = (float)(shownAt * Time.FramesPerSecond);
            if (clock < secondsToSettle) return;

            thing.Add((passer.Position.X - begun) / wayOfStep - due);
            view.Add(turned / turnOfStep - due);
            var apart = Interface.Main!.ToScreen(sign.Position) - camera.ToScreen(passer.Position).AsVector2();
            // Pixels become steps of the view's turn: with a field of view of 60 degrees on 720
            // lines a step is 3 pixels, so one pixel apart is a third of a step.
            hanging.Add(apart.Length() / (turnOfStep / camera.fieldOfView * Screen.Height));
        }
        using (game.Enter())
        {
            eye.Rotation = Turn.By(new(0, 0, 0));
            passer.Position = eye.Position + eye.Forward * 15 - new Vector3(4, 0, 0);
            (begun, yaw) = (passer.Position.X, eye.Angles.Y);
            Camera.Rendering.Add(Look);
        }
        for (int i = 1; i <= seconds * rate; i++)
        {
            double before = clock;
            shownAt = (double)i / rate;
            isDrawn = false;
            // Neighbouring entries of the jitter differ by 0.9 ms at most, less than the 4.2 ms
            // between pictures at 240 a second, so the time passed to Follow stays above zero.
            clock = shownAt + jitter[i % jitter.Length];
            window.Follow(clock - before);
            // Read after the picture, outside of its rendering, for the comparison with the last
            // step alone.
            if (clock > secondsToSettle) lastStep.Add((passer.Position.X - begun) / wayOfStep - (float)(shownAt * Time.FramesPerSecond));
        }
        // Otherwise this run's Look would go on being called during the next rate.
        using (game.Enter()) Camera.Rendering.Remove(Look);
        Console.WriteLine($"{rate,3} pictures a second: drawn within {thing.Share} of a step, the view {view.Share}, a sign over it {hanging.Share}; the last step alone {lastStep.Share}");
    }
}
