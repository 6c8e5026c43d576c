/*
 * Checks what a camera gathers for its picture and whom it tells about it. `Drawn` starts a host
 * with an `IdlePainter`, and `Lump` puts a small thing into the scene; a new camera stands at the
 * origin and looks along Z. After some frames the tests read `camera.View`, where `Solid`,
 * `Blended` and `Quads` hold what is to be drawn. `Onlooker` and `Rival` write down the calls they
 * receive, so that their order and number can be compared.
 */
namespace PexloGames.Tests;

/// <summary>Writes down what a renderer and a camera tell.</summary>
public sealed class Onlooker : Component, IVisibilityListener, ICameraListener
{
    public readonly List<string> Heard = [];

    public bool throws;

    void IVisibilityListener.OnBecameVisible() => Heard.Add("visible");
    void IVisibilityListener.OnBecameInvisible() => Heard.Add("invisible");
    void ICameraListener.OnPreCull() => Heard.Add("before culling");
    /// <summary>
    /// The throw happens before `Add` is reached, so a failing call leaves no entry.
    /// </summary>
    void ICameraListener.OnPreRender() => Heard.Add(throws ? throw new InvalidOperationException("no film") : "before drawing");
    void ICameraListener.OnPostRender() => Heard.Add("after drawing");
}

/// <summary>As soon as it is seen, it has all others destroyed or switched off.</summary>
public sealed class Rival : Component, IVisibilityListener
{
    public readonly List<string> Heard = [];
    public List<Rival> all = [];
    public bool destroys;

    void IVisibilityListener.OnBecameVisible() => End("visible");
    void IVisibilityListener.OnBecameInvisible() => End("invisible");

    /// <summary>
    /// Runs while the visibility calls are being given out, so those whose turn comes later are
    /// already destroyed or switched off by then.
    /// </summary>
    void End(string what)
    {
        Heard.Add(what);
        foreach (var other in all)
            if (other == this) continue;
            else if (destroys) Objects.Destroy(other.Object);
            else other.Object.ActiveSelf = false;
    }
}

public class PictureTests
{
    static GameHost Drawn()
    {
        var game = new GameHost();
        game.Do(() => Pictures.Painter = new IdlePainter());
        return game;
    }

    static MeshRenderer Lump(Vector3 at, int layer = 0)
    {
        var builder = new MeshBuilder();
        builder.AddLump(Vector3.Zero, Vector3.One, Colour.Black, Colour.White);
        var o = new SceneObject("Lump") { Position = at, Layer = layer };
        o.Add<MeshHolder>().mesh = builder.Build();
        return o.Add<MeshRenderer>();
    }

    /// <summary>
    /// The keyword alone is not enough: with a share of 0 the thing stays among the solid ones, and
    /// with 0.7 it moves to the blended ones.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(0.7f, 0, 1)]
    public void What_gives_way_is_drawn_after_all_that_is_solid(float share, int solid, int fading)
    {
        using var game = Drawn();
        var camera = game.Do(() =>
        {
            var material = Lump(new(0, 0, 10)).Material;
            material.SetKeyword("DITHERING_ON", true);
            material.Set("_DitherAmount", share);
            return Objects.Create<Camera>();
        });
        game.Frames(2);
        Assert.Equal((solid, fading), game.Do(() => (camera.View.Solid.Length, camera.View.Blended.Length)));
    }

    [Theory]
    [InlineData(0, 0, 1.6f, true, 1)]
    [InlineData(8, 0, 1.6f, true, 0)] // it is beside the way
    [InlineData(0, -7.2f, 1.6f, true, 0)] // below it
    [InlineData(0, -7.2f, 6, true, 1)] // below it, before the legs of a tall mount
    [InlineData(0, 0, 1.6f, false, 0)] // a film shows everything
    public void What_is_built_before_the_player_opens(float aside, float up, float headHeight, bool opensWay, int fading)
    {
        using var game = Drawn();
        var camera = game.Do(() =>
        {
            Lump(new(aside, up, 16), LayerTable.Index("Obstacle"));
            var camera = Objects.Create<Camera>();
            camera.sightOffset = new(0, headHeight, 0);
            // His head is at 1.6 in each case, since the offset is added to 1.6 - headHeight. Only
            // his feet differ: they are at 0, or at -4.4 for a height of 6, which is why the same
            // lump at -7.2 opens only then.
            camera.keepsInSight = new("Player") { Position = new(0, 1.6f - headHeight, 20) };
            camera.opensWay = opensWay;
            return camera;
        });
        game.Frames(2);
        Assert.Equal((1 - fading, 2 * fading), game.Do(() => (camera.View.Solid.Length, camera.View.Blended.Length))); // its solid part, and the open one
    }

    [Fact]
    public void A_post_before_a_fading_animal_does_not_cut_it_in_two()
    {
        using var game = Drawn();
        var (camera, animal) = game.Do(() =>
        {
            Lump(new(0, 0, 5), LayerTable.Index("Obstacle"));
            var animal = Lump(new(0, 0, 10));
            animal.Material.SetKeyword("DITHERING_ON", true);
            animal.Material.Set("_DitherAmount", 0.7f);
            var camera = Objects.Create<Camera>();
            camera.keepsInSight = new("Player") { Position = new(0, 0, 20) };
            camera.opensWay = true;
            return (camera, animal);
        });
        game.Frames(2);
        game.Do(() =>
        {
            var drawn = camera.View.Blended;
            // The post is drawn in two parts: the solid one comes first, then the animal as a
            // whole, and last the part that opens, which lies before the animal.
            Assert.Equal((3, false, animal, true), (drawn.Length, drawn[0].IsOpening, drawn[1].Renderer, drawn[2].IsOpening));
        });
    }

    [Fact]
    public void Things_hear_when_the_first_camera_sees_them_and_when_the_last_has_lost_them()
    {
        using var game = Drawn();
        var (camera, lump) = game.Do(() => (Objects.Create<Camera>(), Lump(new(0, 0, 10))));
        var onlooker = game.Do(() => lump.Object.Add<Onlooker>());
        game.Frames(2);
        Assert.True(lump.IsVisible);

        // Behind the camera the lump is lost, which is told once. Then it comes back to the front,
        // but on the layer Invisible, so no second "visible" may follow.
        game.Do(() => lump.Object.Position = new(0, 0, -10));
        game.Frames(2);
        game.Do(() => (lump.Object.Position, lump.Object.Layer) = (new(0, 0, 10), LayerTable.Index("Invisible")));
        game.Frames(2);

        Assert.Equal(["visible", "invisible"], onlooker.Heard);
        Assert.Equal(0, game.Do(() => camera.View.Solid.Length));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_is_gone_before_its_turn_does_not_hear_that_it_is_seen(bool isDestroyed)
    {
        using var game = new GameHost();
        List<Rival> rivals = game.Do(() =>
        {
            Objects.Create<Camera>();
            return Enumerable.Range(0, 3).Select(_ => Lump(new(0, 0, 10)).Object.Add<Rival>()).ToList();
        });
        foreach (var rival in rivals) (rival.all, rival.destroys) = (rivals, isDestroyed);
        game.Frames(2);
        // All three stand in sight from the start. The first is told and ends the others, which
        // then hear nothing, not even that they are invisible.
        Assert.Equal([1, 0, 0], rivals.Select(rival => rival.Heard.Count));
        if (isDestroyed) return;

        // The call that was left out must not count as given: once switched on again, the second
        // is told that it is seen.
        game.Do(() => rivals[1].Object.ActiveSelf = true);
        game.Frames(2);
        Assert.Equal(["visible"], rivals[1].Heard);
    }

    [Fact]
    public void A_camera_tells_its_object_and_everybody_around_its_drawing()
    {
        using var game = Drawn();
        game.Expect("no film");
        var camera = game.Do(() => Objects.Create<Camera>());
        var (first, second) = game.Do(() => (camera.Object.Add<Onlooker>(), camera.Object.Add<Onlooker>()));
        game.Do(() =>
        {
            Camera.Rendering.Add(_ => first.Heard.Add("everybody"));
            first.throws = true;
        });
        game.Frames(1);

        // The error costs the first onlooker only its own "before drawing": it still hears the
        // end, and the second hears all three calls. `Expect` announces the error to the host
        // beforehand.
        Assert.Equal(["before culling", "everybody", "after drawing"], first.Heard);
        Assert.Equal(["before culling", "before drawing", "after drawing"], second.Heard);
    }

    [Fact]
    public void A_listener_may_let_another_camera_draw_first()
    {
        using var game = Drawn();
        var drawn = new List<string>();
        game.Do(() =>
        {
            var filler = Objects.Create<Camera>("Filler");
            filler.Enabled = false;
            Objects.Create<Camera>("Main");
            // `Render` brings this same listener a call for Filler within the call for Main. The
            // check of the name ends the recursion, and as names are added after it, Filler comes
            // first. Filler is switched off so that it does not draw by itself as well.
            Camera.Rendering.Add(camera =>
            {
                if (camera.Object.Name == "Main") filler.Render();
                drawn.Add(camera.Object.Name);
            });
        });
        game.Frames(1);

        Assert.Equal(["Filler", "Main"], drawn);
    }

    [Fact]
    public void Beyond_its_layers_distance_a_thing_is_left_out()
    {
        using var game = Drawn();
        var camera = game.Do(() => Objects.Create<Camera>());
        var (near, far) = game.Do(() => (Lump(new(0, 0, 20)), Lump(new(0, 0, 60))));
        game.Do(() => camera.layerDistances[0] = 40);
        game.Frames(1);

        Assert.Equal((true, false), (near.IsVisible, far.IsVisible));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(3, false)]
    public void Better_pictures_show_all_triangles_from_farther_away(int quality, bool isSimple)
    {
        using var game = Drawn();
        var (camera, lump) = game.Do(() => (Objects.Create<Camera>(), Lump(new(0, 0, 25))));
        game.Do(() =>
        {
            Quality.Level = quality;
            lump.Mesh!.Low = new Mesh { Positions = lump.Mesh.Positions, Triangles = [0, 1, 2] };
        });
        game.Frames(1);

        Assert.Equal(isSimple ? lump.Mesh!.Low : lump.Mesh, game.Do(() => camera.View.Solid[0].Mesh));
    }

    [Theory]
    [InlineData(0), InlineData(2)] // there the sun casts a shadow too, which begins behind the heels
    public void A_person_darkens_the_ground_under_his_soles(int quality)
    {
        using var game = Drawn();
        var camera = game.Do(() =>
        {
            Quality.Level = quality;
            Build.Ground(static (_, _) => 5);
            Objects.Create<Sky>().sun = Objects.Create<Sun>();
            var person = new SceneObject("Person") { Position = new(50, 5, 60) }.Add<SkinnedRenderer>();
            person.mesh = Mesh.At("people/Man");
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(50, 6, 50);
            return camera;
        });
        game.Frames(2);
        // The other things in the scene have living renderers, so a batch without one is taken as
        // the dark spot on the ground.
        Assert.Contains(game.Do(() => camera.View.Quads.Batches.ToArray()), static batch => batch.Renderer.Alive() is null);
    }

    [Fact]
    public void A_row_of_arrows_turns_a_corner_without_breaking_one()
    {
        const int cornersOfArrow = 16;

        using var game = Drawn();
        var camera = game.Do(() =>
        {
            var row = Objects.Create<LineRenderer>();
            (row.isRowOfThings, row.textureLength) = (true, 2);
            // The line is about 6 + 1.4 + 5.1 = 12.5 long, so with a length of 2 for each there is
            // room for some six arrows.
            row.points.AddRange([new(-6, 0, 20), new(0, 0, 20), new(0, 1, 21), new(-1, 1, 26)]);
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(0, 5, 0);
            return camera;
        });
        game.Frames(2);

        var arrows = game.Do(() => camera.View.Quads.Vertices.ToArray()).Chunk(cornersOfArrow).ToArray();
        Assert.InRange(arrows.Length, 5, 8);
        // An arrow has four parts of four corners. With the height set to 0 a part may follow the
        // slope, but seen from above its first edge must point the same way as that of the whole
        // arrow, or the arrow is broken.
        Assert.All(arrows, static arrow => Assert.All(arrow.Chunk(4), part =>
            Assert.InRange(Vector3.Distance(((part[1].Place - part[0].Place) with { Y = 0 }).Normalised(), ((arrow[1].Place - arrow[0].Place) with { Y = 0 }).Normalised()), 0, 0.01f)));
    }

    [Fact]
    public void Where_a_row_of_arrows_bends_in_the_distance_none_lies_across_the_next()
    {
        const int cornersOfArrow = 16;

        using var game = Drawn();
        var camera = game.Do(() =>
        {
            var row = Objects.Create<LineRenderer>();
            (row.isRowOfThings, row.textureLength, row.width) = (true, 2.2f, 1.1f);
            row.points.AddRange([new(12, 0, 20), new(0, 0, 27), new(3, 0, 40)]);
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(0, 3, 0);
            return camera;
        });
        game.Frames(2);

        (Vector2 Left, Vector2 Right)[] arrows = [.. game.Do(() => camera.View.Quads.Vertices.ToArray()).Chunk(cornersOfArrow)
            .Select(static arrow => (Seen(arrow[8].Place), Seen(arrow[11].Place)))];
        Assert.InRange(arrows.Length, 8, 14);
        Assert.DoesNotContain(arrows.Zip(arrows.Skip(1)), static pair =>
            Side(pair.First, pair.Second.Left) != Side(pair.First, pair.Second.Right) && Side(pair.Second, pair.First.Left) != Side(pair.Second, pair.First.Right));

        // Projects onto a plane at distance 1 from the camera, which is at height 3 and looks
        // along Z: the place (12, 0, 20) is seen at (0.6, -0.15).
        static Vector2 Seen(Vector3 place) => new(place.X / place.Z, (place.Y - 3) / place.Z);
        // The sign of the cross product tells on which side of the stroke the point lies; a point
        // exactly on it gives false.
        static bool Side((Vector2 Left, Vector2 Right) arrow, Vector2 point)
        {
            Vector2 along = arrow.Right - arrow.Left, to = point - arrow.Left;
            return along.X * to.Y > along.Y * to.X;
        }
    }

    [Fact]
    public void A_figure_on_a_page_shows_all_triangles_even_in_the_simplest_picture()
    {
        const int pageHeight = 720, figureHeight = 150;

        using var game = Drawn();
        var (camera, figure) = game.Do(() => (Objects.Create<Camera>(), Lump(new(0, 0, 400), LayerTable.Widgets)));
        game.Do(() =>
        {
            Quality.Level = 0;
            camera.isOrthographic = true;
            // With half the page as its size the camera sees 720 units, of which the figure fills
            // 150, about a fifth. Its distance of 400 makes nothing smaller without perspective,
            // so even quality 0 must not choose the simple mesh.
            camera.orthographicSize = pageHeight / 2;
            camera.cullingMask = 1 << LayerTable.Widgets;
            figure.Mesh!.Low = new Mesh { Positions = figure.Mesh.Positions, Triangles = [0, 1, 2] };
            figure.Object.LocalScale = new(figureHeight / figure.Mesh.Bounds.Size.Y);
        });
        game.Frames(1);

        Assert.Equal(figure.Mesh, game.Do(() => camera.View.Blended[0].Mesh));
    }

    [Theory]
    [InlineData("dinosaurs/TriceratopsA")]
    [InlineData("dinosaurs/PteranodonA")]
    [InlineData("people/Man")]
    [InlineData("land/CommonEggShell:Shell 0")]
    public void Of_a_model_some_pixels_tall_little_is_drawn_and_nothing_moves(string path)
    {
        using var game = Drawn();
        var (camera, thing) = game.Do(() => (Objects.Create<Camera>(), Lump(new(0, 0, 100))));
        game.Do(() =>
        {
            Quality.Level = 0;
            var mesh = thing.Object.Get<MeshHolder>()!.mesh = Mesh.At(path)!;
            // Each model is scaled to a diagonal of 1, so that at a distance of 100 all are about
            // equally small in the picture.
            thing.Object.LocalScale = new(1 / mesh.Bounds.Size.Length());
        });
        game.Frames(1);

        var (whole, shown) = (thing.Mesh!, game.Do(() => camera.View.Solid[0].Mesh));
        // These are corner numbers, three to a triangle: at least one triangle must be left, and
        // at most a quarter of them.
        Assert.InRange(shown.Triangles.Length, 3, whole.Triangles.Length / 4);
        Assert.All(shown.Triangles, corner => Assert.InRange(corner, 0, shown.Positions.Length - 1));
        Assert.All(shown.Normals, static normal => Assert.InRange(normal.Length(), 0.99f, 1.01f)); // others are drawn black
        Assert.Equal((whole.Parts.Length, whole.Weights.Length > 0 ? shown.Positions.Length : 0), (shown.Parts.Length, shown.Weights.Length));
        float pixel = whole.Bounds.Size.Length() / 16;
        // The bounds may shift by less than a sixteenth of the diagonal at either end, so the
        // outline has to survive the simplifying.
        Assert.True(Vector3.Distance(whole.Bounds.Min, shown.Bounds.Min) < pixel && Vector3.Distance(whole.Bounds.Max, shown.Bounds.Max) < pixel);
    }

    [Fact]
    public void Sparks_fade_and_vanish_with_the_widgets_around_them()
    {
        using var screen = new ScreenHost("""
            "Corner": { "size": 100, "alpha": 0, "children": { "Sparks": { "size": 1, "ParticleSystem": { "emission": { "rateOverTime": 600 } } } } }
            """);
        var corner = screen.Get<Widget>("Corner");
        screen.Game.Do(static () => Pictures.Painter = new IdlePainter());

        int brightest = 0;
        // The brightest vertex so far serves as full strength. It is found at alpha 1; then half
        // of it is expected at 0.5 and nothing at 0, each within 1 for rounding.
        foreach (float alpha in (float[])[0, 1, 0.5f, 0])
        {
            screen.Game.Do(() => corner.alpha = alpha);
            screen.Game.Run(0.5f);
            // `Max` over nullable numbers gives null for an empty list instead of throwing, so no
            // vertices at all count as 0.
            int seen = screen.Game.Do(static () => Interface.Main!.Camera.View.Quads.Vertices.ToArray().Max(static one => (int?)one.Colour.A) ?? 0);
            brightest = Math.Max(brightest, seen);
            Assert.InRange(seen, brightest * alpha - 1, brightest * alpha + 1);
        }
        // Without this check, a screen that never draws a spark would pass with zeros throughout.
        Assert.True(brightest > 0);
    }

    [Fact]
    public void Who_takes_a_texture_anew_hears_which_rows_changed_since_his_version()
    {
        var texture = new Texture(1, 8, new Rgba[8]);
        int first = texture.Version;
        texture.Changed(5, 1);
        texture.Changed(2, 2);
        // Row 5 and rows 2 and 3 are told as one stretch, which begins at 2 and has 4 rows, with
        // the unchanged row 4 among them.
        Assert.Equal((2, 4), texture.RowsChangedSince(first));

        int second = texture.Version;
        texture.Changed(7, 1);
        Assert.Null(texture.RowsChangedSince(first)); // he missed some
        Assert.Equal((7, 1), texture.RowsChangedSince(second));

        // Without arguments the whole texture counts as changed. The later change of a single row
        // must not narrow that, so the answer is null and not (0, 1).
        texture.Changed();
        texture.Changed(0, 1);
        Assert.Null(texture.RowsChangedSince(second));
    }
}
