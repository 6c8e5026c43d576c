/*
 * Lets twenty agents walk about the sample area for 3,600 frames and watches each of them after
 * every frame. Wanderer gives its NavAgent a new goal whenever the last walk is over, and the test
 * compares position and heading with those of the frame before. Faults are gathered in a list and
 * asserted at the end, so one run shows them all.
 */
namespace PexloGames.Tests;

public class WanderingTests
{
    /// <summary>Walks somewhere, rests a little, and walks on.</summary>
    public sealed class Wanderer : Component
    {
        NavAgent agent = null!;
        Vector3 home;
        int walks;
        float rest;

        public int Walks => walks;

        protected override void OnCreated()
        {
            // The agent is looked up here, so it must be added to the object before the Wanderer.
            agent = Object.Get<NavAgent>()!;
            home = Object.Position;
        }

        protected override void Tick()
        {
            // The rest runs down only while there is no path and none is pending, because || stops
            // at the first true part. It starts at 0, so the first walk begins without a wait.
            if (agent.HasPath || agent.IsPathPending || (rest -= Time.Delta) > 0) return;

            const float range = 35;
            // Id and the number of walks alone choose angle and distance, up to 35 units from home
            // and not from the present place.
            float angle = 7 * Noise.At(Id * 3.7f, walks * 2.9f) * MathF.PI;
            if (!Navigation.Sample(home + range * Noise.At(walks * 1.3f, Id) * new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)), out var goal, 10)) return;
            agent.Destination = goal;
            (rest, walks) = (1, walks + 1);
        }
    }

    [Fact]
    public void Twenty_animals_wander_for_a_minute_without_getting_stuck_trembling_or_passing_a_fence()
    {
        using var game = new GameHost();
        var animals = game.Do(() =>
        {
            SampleArea.Build(SampleArea.Land());
            return Enumerable.Range(0, 20).Select(i =>
            {
                var animal = Build.At(new Vector3(-45 + i % 5 * 16, 20, -40 + i / 5 * 22), "Animal " + i);
                var agent = animal.Add<NavAgent>();
                agent.speed = 2 + i % 4 * 2;
                agent.angularSpeed = 120;
                agent.priority = 30 + i;
                return animal.Add<Wanderer>();
            }).ToArray();
        });
        // One frame passes before the first positions are noted, so that settling onto the ground
        // is not taken for a jump.
        game.Frames(1);

        var last = animals.Select(animal => animal.Object.Position).ToArray();
        var headings = animals.Select(animal => animal.Object.Forward).ToArray();
        var still = new int[20];
        var turns = new int[20];
        var way = new float[20];
        var lastTurn = new float[20];
        List<string> faults = [];
        for (int frame = 0; frame < 3600; frame++)
        {
            game.Frames(1);
            game.Do(() =>
            {
                for (int i = 0; i < 20; i++)
                {
                    var here = animals[i].Object.Position;
                    var agent = animals[i].Object.Get<NavAgent>()!;
                    float step = Vector3.Distance(here, last[i]);
                    way[i] += step;
                    // At speed 2 a frame may cover about 0.11 units, at speed 8 about 0.27.
                    if (step > agent.speed / 60 * 1.6f + 0.06f) faults.Add($"{i} jumps {step} at {here}");
                    // The sphere reaches from 0.6 to 1.2 above the feet, where the rails of the
                    // paddocks are. The ground is on the layer Terrain and does not count.
                    if (Physics.OverlapSphere(here + new Vector3(0, 0.9f, 0), 0.3f, LayerMask.Of("Default")).Length > 0)
                        faults.Add($"{i} is in a fence at {here}");

                    // Only standing still with a path counts; 120 such frames in a row are two
                    // seconds, and == reports each standstill once.
                    still[i] = agent.HasPath && step < 0.003f ? still[i] + 1 : 0;
                    if (still[i] == 120) faults.Add($"{i} is stuck at {here}");

                    // The sine of the turn since the last frame, whose sign tells the side. A
                    // change of sign between two frames in a row is counted as trembling.
                    float turn = Vector3.Cross(headings[i], animals[i].Object.Forward).Y;
                    if (MathF.Abs(turn) > 0.01f && MathF.Abs(lastTurn[i]) > 0.01f && turn * lastTurn[i] < 0) turns[i]++;
                    (last[i], headings[i], lastTurn[i]) = (here, animals[i].Object.Forward, turn);
                }
            });
        }

        Assert.Empty(faults);
        Assert.All(turns, count => Assert.InRange(count, 0, 20));
        Assert.All(way, length => Assert.True(length > 30));
        Assert.All(animals, animal => Assert.True(animal.Walks >= 3));
    }
}
