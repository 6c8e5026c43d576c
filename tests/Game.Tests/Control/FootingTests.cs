namespace PexloGames.Tests;

/// <summary>What fits a body to the ground and to its curves never lets it jump from one frame to the next.</summary>
public sealed class FootingTests : IDisposable
{
    readonly GameHost game = new();
    Animator animator = null!;

    public void Dispose() => game.Dispose();

    SceneObject Body => animator.Object;

    /// <summary>Upright on a land that rises to the right.</summary>
    void Put(string model, float rise, float scale = 1)
    {
        game.Do(() =>
        {
            const int side = 33;
            var land = new TerrainData { Size = new(128, 128, 128), Heights = new float[side, side] };
            for (int row = 0; row < side; row++)
                for (int column = 0; column < side; column++) land.Heights[row, column] = column * rise / (side - 1);
            var ground = new SceneObject("Ground") { LocalPosition = new(-64, -64 * rise, -64), ActiveSelf = false };
            ground.Add<Terrain>().data = land;
            ground.ActiveSelf = true;

            animator = new SceneObject("Body") { LocalScale = new(scale) }.Add<Animator>();
            animator.model = ModelFile.Load(model);
            animator.controller = Assets.Load<AnimatorController>(model.StartsWith("people") ? "animation/Rider" : "animation/Dinosaur");
            animator.keepsFooting = true;
        });
        game.Run(2);
    }

    /// <summary>The furthest that a joint moves in the model within one frame.</summary>
    float LargestStep(int frames, Action? eachFrame = null)
    {
        Vector3[] Joints() => game.Do(() => Enumerable.Range(0, animator.model!.Nodes.Length).Select(node => animator.Pose![node].Position).ToArray());

        float largest = 0;
        for (int i = 0; i < frames; i++)
        {
            var before = Joints();
            if (eachFrame is not null) game.Do(eachFrame);
            game.Frames(1);
            largest = MathF.Max(largest, before.Zip(Joints(), Vector3.Distance).Max());
        }
        return largest;
    }

    [Theory]
    [InlineData("teleport", 1)]
    [InlineData("teleport", 0.5f)]
    [InlineData("floor", 1)]
    [InlineData("cut", 1)]
    [InlineData("frozen", 1)]
    [InlineData("pause", 2)]
    public void Who_stands_on_a_slope_does_not_twitch(string what, float scale)
    {
        Put("dinosaurs/TriceratopsA", 0.4f, scale);
        game.Do(() =>
        {
            if (what == "teleport") Body.Position += new Vector3(0, 0, 20);
            if (what == "floor") Terrain.Active!.Object.Position -= new Vector3(0, 5, 0);
            if (what == "cut") animator.Play("Idle 2");
            if (what == "frozen") animator.speed = 0;
            if (what == "pause") TimeScaleUtility.SetTimeScale(0);
        });
        Assert.InRange(LargestStep(3), 0, 0.1f);
    }

    [Fact]
    public void Feet_that_were_twisted_are_put_right_in_steps()
    {
        Put("dinosaurs/TriceratopsA", 0);
        LargestStep(30, () => Body.Rotation *= Turn.Yaw(1));
        Assert.InRange(LargestStep(180), 0.05f, 0.25f);
    }

    [Fact]
    public void A_change_of_state_in_a_curve_does_not_whip_the_tail()
    {
        Put("dinosaurs/Trex", 0);
        game.Do(() => animator.SetFloat("velY", 8));
        game.Do(() => animator.SetBool("moving", true));
        void Run()
        {
            Body.Rotation *= Turn.Yaw(90 * Time.FrameSeconds);
            Body.Position += Body.Forward * (8 * Time.FrameSeconds);
        }
        LargestStep(120, Run);
        float usual = LargestStep(120, Run);

        game.Do(() => animator.Play("Hit"));
        Assert.InRange(LargestStep(2, Run), 0, usual * 1.5f);
    }

    [Fact]
    public void A_body_leans_into_its_start_and_sits_back_when_it_stops()
    {
        Put("dinosaurs/Trex", 0);
        float Nods() => game.Do(() => float.RadiansToDegrees(-MathF.Asin(Vector3.Transform(Vector3.UnitZ, animator.Pose![0].Rotation).Y)));
        void Run() => Body.Position += Body.Forward * (8 * Time.FrameSeconds);

        float atRest = Nods();
        LargestStep(20, Run);
        Assert.InRange(Nods() - atRest, 2, 12);
        LargestStep(160, Run);
        Assert.Equal(atRest, Nods(), 1f);
        game.Frames(20);
        Assert.InRange(Nods() - atRest, -12, -2);
        game.Run(3);
        Assert.Equal(atRest, Nods(), 1f);
    }
}
