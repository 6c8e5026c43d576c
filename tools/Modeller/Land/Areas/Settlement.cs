/*
 * Turns the places, treasures, fences and playing fields of a plan into positions on the ground.
 * Grounded, Floors, Covered, Taken and Pastures tell other code which circles to level or keep
 * free; Write makes the area's JSON template, and Standing and Fence give models. Places are
 * dictionaries of words, read through At, Number, Reach and Position. Nothing is stored between
 * calls: Strewn works out the treasures anew each time, and Write relies on getting the same ones
 * twice, for the children and for the groups that name them.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Modeller.Land.Areas;

/// <summary>What people have built: every place of the plan, set down on the ground.</summary>
public sealed class Settlement
{
    /// <summary>
    /// Words that are dealt with here. Any other word of a place, except 'template', is copied into
    /// its child as it is.
    /// </summary>
    static readonly HashSet<string> ownWords = ["thing", "at", "yaw", "scale", "up", "height", "level", "floor", "around", "pitch"];

    readonly AreaPlan plan;
    readonly Things things;

    /// <summary>
    /// Refuses a bad plan at once, so that the other methods may read 'at' and look up things
    /// without asking. A place may lack a thing, but not its position.
    /// </summary>
    public Settlement(AreaPlan plan, Things things)
    {
        (this.plan, this.things) = (plan, things);
        foreach (var (name, words) in plan.Places)
        {
            if (words.ContainsKey("at") && (!words.TryGetValue("thing", out var thing) || things.All.ContainsKey((string)thing!))) continue;
            throw new InvalidDataException($"{name} needs a place, [x, z], under 'at', and the name of a thing that exists");
        }
    }

    /// <summary>Large buildings need level ground.</summary>
    public IEnumerable<(string Name, Vector2 At, float Reach)> Grounded =>
        from place in plan.Places
        where !place.Value.ContainsKey("height") && (bool?)place.Value.GetValueOrDefault("level") != false
        let reach = Reach(place.Value)
        where reach > 1.8f
        select (place.Key, At(place.Value), reach);

    /// <summary>
    /// The flat is half a unit wider than the place, so that its edge does not run right under the
    /// walls.
    /// </summary>
    public IEnumerable<Flat> Floors => Grounded.Select(place => new Flat(place.At, place.Reach + 0.5f));

    /// <summary>What stands on level ground covers it: x, radius, z.</summary>
    public IEnumerable<Vector3> Covered =>
        from place in Grounded
        where plan.Places[place.Name].ContainsKey("thing")
        select new Vector3(place.At.X, things.Reach((string)plan.Places[place.Name]["thing"]!) * Number(plan.Places[place.Name], "scale", 1), place.At.Y);

    /// <summary>Circles that must stay free: x, radius, z. Some places need more room 'around' them, for large dinosaurs that walk there.</summary>
    public IEnumerable<Vector3> Taken =>
        plan.Places.Values.Select(place => new Vector3(At(place).X, Reach(place) + Number(place, "around", 0.8f), At(place).Y))
            .Concat(plan.Treasures.Select(treasure => new Vector3(treasure.At.X, treasure.Radius * 0.8f, treasure.At.Y)))
            .Concat(plan.Fences.SelectMany(fence => Corners(fence)).Select(corner => new Vector3(corner.X, 1, corner.Y)))
            .Concat(plan.PlayingFields.Where(one => one.Cleared).Select(one => new Vector3(one.At.X, one.Radius, one.At.Y)));

    /// <summary>Where herds graze nothing high grows, and one sees them from afar.</summary>
    public IEnumerable<Vector3> Pastures =>
        from place in plan.Places.Values
        where (string?)place.GetValueOrDefault("template") == "areas/Mob"
        let extent = place["extent"]!
        select new Vector3(At(place).X, ((float)extent[0]! + (float)extent[2]!) * 0.3f, At(place).Y);

    /// <summary>The places as one template whose children are the things, in the form of all content.</summary>
    public JsonObject Write(Area area)
    {
        var ground = area.Ground;
        var children = new JsonObject();
        foreach (var (name, words) in plan.Places)
        {
            // May be null: a place can consist of a template and a position alone.
            var thing = words.GetValueOrDefault("thing");
            var child = new JsonObject
            {
                ["template"] = (string?)words.GetValueOrDefault("template")
                ?? ((string?)thing == "Campfire" ? "areas/Campfire" : "areas/Thing")
            };
            if (thing is not null) child["thing"] = (string)thing!;
            child["position"] = Write(Position(words, ground));
            if (words.ContainsKey("yaw") || words.ContainsKey("pitch"))
                child["rotation"] = new JsonArray(Round(Number(words, "pitch")), Round(Number(words, "yaw")), 0);
            // A scale of 1 is the usual one and is left out.
            if (Number(words, "scale", 1) is var scale and not 1) child["scale"] = Round(scale);
            // A JsonNode can have only one parent, and these still belong to the plan, hence the
            // clone.
            foreach (var (word, value) in words) if (!ownWords.Contains(word) && word != "template") child[word] = value.DeepClone();
            children[name] = child;
        }
        for (int i = 0; i < plan.Fences.Length; i++)
        {
            // Fence builds its mesh relative to this same point on the ground; if one changes, the
            // other must follow, or the fence is drawn in the wrong place.
            var foot = plan.Fences[i].Points[0];
            children[$"Fence {i}"] = new JsonObject
            {
                ["template"] = "areas/Fence", ["mesh"] = $"areas/{area.Name}Fence{i}",
                ["position"] = new JsonArray(Round(foot.X), Round(ground.At(foot)), Round(foot.Y))
            };
        }
        // No position here: the corners of a horizon are already in the area's own coordinates.
        for (int side = 0; side < Horizon.Sides; side++)
            children[$"Horizon {side}"] = new JsonObject { ["template"] = "areas/Horizon", ["mesh"] = $"areas/{area.Name}Horizon{side}" };
        // Names are keys, so a child with a name already in use replaces the earlier one.
        foreach (var (name, child) in Added(ground).Concat(area.Waters.Write()).Concat(HidingPlaces(area)).Concat(area.Wildlife.Write()))
            children[name] = child;
        return new JsonObject { ["CraftingResourceManager"] = new JsonObject { ["craftingResourceGroups"] = Groups(ground) }, ["children"] = children };
    }

    /// <summary>What the plan asks for in groups or by a rule.</summary>
    IEnumerable<(string Name, JsonObject Child)> Added(Ground ground)
    {
        // These names must be those that Groups writes, so both come from NameOf with the index
        // that Strewn hands out.
        foreach (var (i, treasure, at, yaw) in Strewn(ground))
            yield return (NameOf(treasure, i), Child("Resource", ground, at, yaw, ("thing", treasure.Thing), ("kind", treasure.Kind),
                ("potency", treasure.Potency)));
        foreach (var field in plan.PlayingFields)
        {
            yield return ($"{field.RoomType} field", new JsonObject
            {
                ["template"] = "matches/Field", ["roomType"] = field.RoomType,
                ["children"] = Border(field, ground)
            });
            if (field.Food > 0) yield return ("Food", new JsonObject { ["template"] = "matches/Food", ["children"] = Food(field, ground) });
        }
    }

    static IEnumerable<(string Name, JsonObject Child)> HidingPlaces(Area area) => area.HighGrass.Select((grass, i) => ($"High grass {i}", new JsonObject
    {
        ["template"] = "areas/SneakGrass", ["position"] = Write(grass.Foot), ["hull"] = $"areas/{area.Name}HighGrass{i}",
        ["size"] = Write(Engine.Bounds.Of(grass.Outline).Size with { Y = 2 * grass.Height }),
    }));

    /// <summary>
    /// The second find of the plan's first treasure ends in '0-1'.
    /// </summary>
    string NameOf(Treasure treasure, int index) => $"{treasure.Thing} {Array.IndexOf(plan.Treasures, treasure)}-{index}";

    /// <summary>Treasures of a group come back one after the other.</summary>
    JsonArray Groups(Ground ground) => new([.. Strewn(ground).GroupBy(found => found.Treasure).Select((group, id) =>
        new JsonObject { ["id"] = id, ["craftingResources"] = new JsonArray([.. group.Select(found => (JsonNode)NameOf(found.Treasure, found.Index))]) })]);

    /// <summary>A corner, a post and a wall that nobody sees, all around.</summary>
    static JsonObject Border(PlayingField field, Ground ground)
    {
        const int Corners = 32;
        // The side of a polygon around the circle, so that neighbouring walls meet at their ends.
        // A radius of 100 gives walls 19.7 wide.
        float width = 2 * field.Radius * MathF.Tan(MathF.PI / Corners);
        var border = new JsonObject();
        // One step more than there are corners: the last point lies on the first and closes the
        // ring, but gets no post or wall of its own.
        for (int i = 0; i <= Corners; i++)
        {
            border[$"{i}"] = Child("BarrierPoint", ground, On(i));
            if (i == Corners) break;

            // The headings look random but are the same each time: 0, 77, 154, 231, 308, 25 and so
            // on.
            border[$"Post {i}"] = Child("Scenery", ground, On(i), i * 77 % 360, ("thing", field.Post));
            border[$"Wall {i}"] = Child("Barrier", ground, On(i + 0.5f), (i + 0.5f) * 360 / Corners, ("width", Round(width)));
        }
        return border;

        // Sine goes to X and cosine to Z, so the angle of a point is also the yaw that looks
        // outward from the middle. Wall 0 stands at 5.625° and is turned by as much. Half corners
        // are allowed.
        Vector2 On(float corner) => field.At + new Vector2(MathF.Sin(corner * MathF.Tau / Corners), MathF.Cos(corner * MathF.Tau / Corners)) * field.Radius;
    }

    /// <summary>At walkable places that are not too close to each other.</summary>
    JsonObject Food(PlayingField field, Ground ground)
    {
        const float cliffTops = 16;

        var found = new List<Vector2>();
        // The more food, the closer it may lie: 25 pieces in a radius of 50 must be 10 apart.
        float apart = field.Radius / MathF.Sqrt(field.Food);
        // The tries follow a fixed sequence, so the same plan and ground give the same places.
        for (int i = 0; i < 4000 && found.Count < field.Food; i++)
        {
            // The root spreads the tries evenly over the area instead of crowding them in the
            // middle. As 997 is prime, i * 37 % 997 goes through 997 different distances before
            // one returns; try 1 lies at 0.18 of the radius.
            float angle = i * 2.39996f, far = field.Radius * 0.92f * MathF.Sqrt((i * 37 % 997 + 0.5f) / 997);
            var at = field.At + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far;
            if (ground.At(at) is < 0.8f or > cliffTops || ground.Steepness(at.X, at.Y) > 20 || found.Exists(other => (other - at).Length() < apart)) continue;
            // Tested last, and at least 3 units beyond the reach of each place in the plan.
            if (plan.Places.Values.All(place => (At(place) - at).Length() > Reach(place) + 3)) found.Add(at);
        }
        // Too little food is an error in the plan, not something to pass over in silence.
        if (found.Count < field.Food) throw new InvalidDataException($"There is no room for so much food around {field.At}");
        return new JsonObject(found.Select((at, i) => KeyValuePair.Create<string, JsonNode?>($"{i}",
            new JsonObject { ["position"] = new JsonArray(Round(at.X), Round(ground.At(at)), Round(at.Y)) })));
    }

    /// <summary>
    /// Puts a child on the ground at the given spot; yaw is in degrees, and 0 writes no rotation.
    /// The values in settings must be new nodes, since a node that has a parent cannot be added to
    /// another.
    /// </summary>
    static JsonObject Child(string template, Ground ground, Vector2 at, float yaw = 0, params (string Word, JsonNode Value)[] settings)
    {
        var child = new JsonObject { ["template"] = "areas/" + template, ["position"] = new JsonArray(Round(at.X), Round(ground.At(at)), Round(at.Y)) };
        if (yaw != 0) child["rotation"] = new JsonArray(0, Round(yaw), 0);
        foreach (var (word, value) in settings) child[word] = value;
        return child;
    }

    /// <summary>Treasures lie apart from each other, off the ways, in the dry and not on steep ground.</summary>
    IEnumerable<(int Index, Treasure Treasure, Vector2 At, float Yaw)> Strewn(Ground ground)
    {
        const float loose = 0.2f;

        foreach (var treasure in plan.Treasures)
        {
            var footing = new Footing(things.All[treasure.Thing]);
            var found = new List<Vector2>();
            // Gives up after 400 tries. Like the rest of the method this uses no random numbers,
            // which keeps indices and positions the same from call to call.
            for (int i = 0; i < 400 && found.Count < treasure.Count; i++)
            {
                // As in Food, but with 61 distances: in a radius of 20, try 0 lies 1.8 from the
                // middle and try 1 lies 7.0.
                float angle = i * 2.39996f, far = treasure.Radius * MathF.Sqrt((i * 7 % 61 + 0.5f) / 61);
                var at = treasure.At + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far;
                if (ground.At(at) < 0.8f || ground.Steepness(at.X, at.Y) > 24 || ground.PathMap.Distance(at.X, at.Y) < 2) continue;
                if (ground.BrookMap.Distance(at.X, at.Y) < 2 || found.Exists(other => (other - at).Length() < 3.6f)) continue;
                float yaw = i * 47 % 360;
                // Footing wants radians, while the yaw handed out is in degrees. The scale is 1,
                // as treasures are placed without one.
                if (footing.Hangs(new(treasure.Thing, new(at.X, ground.At(at), at.Y), yaw * MathF.PI / 180, 1, Vector3.One), ground) > loose) continue;
                // The index is the count before this find is added, so it runs from 0 without gaps
                // even though many tries fail.
                yield return (found.Count, treasure, at, yaw);
                found.Add(at);
            }
            // Reached only when a caller reads on to the end of this treasure's finds, because the
            // method is an iterator.
            if (found.Count < treasure.Count) throw new InvalidDataException($"There is no room for {treasure.Count} {treasure.Thing} around {treasure.At}");
        }
    }

    /// <summary>Everything with its position, for pictures and tests.</summary>
    public IEnumerable<(Model Model, Matrix4x4 Place)> Standing(Ground ground)
    {
        // Scale, then turn, then move: with row vectors the left matrix acts first, so a thing
        // turns about its own origin and not about the area's.
        foreach (var words in plan.Places.Values.Where(words => words.ContainsKey("thing")))
            yield return (things.All[(string)words["thing"]!],
                Matrix4x4.CreateScale(Number(words, "scale", 1)) * Matrix4x4.CreateRotationY(Number(words, "yaw") * MathF.PI / 180)
                * Matrix4x4.CreateTranslation(Position(words, ground)));
        foreach (var (_, treasure, at, yaw) in Strewn(ground))
            yield return (things.All[treasure.Thing], Matrix4x4.CreateRotationY(yaw * MathF.PI / 180) * Matrix4x4.CreateTranslation(at.X, ground.At(at), at.Y));
        foreach (var fence in plan.Fences)
            yield return (Fence(fence, ground), Matrix4x4.CreateTranslation(fence.Points[0].X, ground.At(fence.Points[0]), fence.Points[0].Y));
    }

    /// <summary>A fence follows the ground from post to post, so it is made for its place.</summary>
    public Model Fence(FenceLine line, Ground ground)
    {
        var timber = Timber.Of(things.Descriptions[line.Kind]);
        var model = new Model();
        // Posts are measured from the first point, where Write and Standing put the model.
        var origin = new Vector3(line.Points[0].X, ground.At(line.Points[0]), line.Points[0].Y);
        for (int level = 0; level < 2; level++)
        {
            var shape = new Shape(line.Points.Length);
            model.Parts.Add(new("Fence", level, Vector3.Zero, shape));
            Vector3[] posts = [.. Corners(line).Select(corner => new Vector3(corner.X, ground.At(corner), corner.Y) - origin)];
            // Bays join neighbouring posts, so there is one bay fewer than posts, and the last
            // post is added by itself below.
            for (int i = 0; i + 1 < posts.Length; i++) shape.FenceBay(posts[i], posts[i + 1], line.Height, timber, level == 0 ? 3 : 1);
            shape.Post(posts[^1], line.Height, 0.26f, timber);
            // Comes after the bays and the last post, so that the whole fence is there when its
            // shading is worked out.
            Occlusion.Bake([shape]);
        }
        return model;
    }

    static IEnumerable<Vector2> Corners(FenceLine line)
    {
        for (int i = 0; i + 1 < line.Points.Length; i++)
        {
            // Bays are stretched or squeezed to fit between two points: 10 units give 3.85,
            // rounded to 4 bays of 2.5. Even a very short piece keeps one bay, which also keeps
            // the division below from meeting a zero.
            int bays = Math.Max(1, (int)MathF.Round((line.Points[i + 1] - line.Points[i]).Length() / 2.6f));
            // Leaves out the end of the piece, since the next piece begins there; otherwise two
            // posts would share one spot.
            for (int k = 0; k < bays; k++) yield return Vector2.Lerp(line.Points[i], line.Points[i + 1], k / (float)bays);
        }
        yield return line.Points[^1];
    }

    static Vector3 Position(Dictionary<string, JsonNode> words, Ground ground)
    {
        var at = At(words);
        // 'height' is absolute and makes 'up' count for nothing. On ground at 12, an 'up' of 2
        // gives 14, but a 'height' of 5 gives 5.
        return new(at.X, words.ContainsKey("height") ? Number(words, "height") : ground.At(at) + Number(words, "up"), at.Y);
    }

    /// <summary>The space that a place needs: its 'floor', or the size of its thing.</summary>
    float Reach(Dictionary<string, JsonNode> words) =>
        words.ContainsKey("floor") ? Number(words, "floor") : words.TryGetValue("thing", out var thing)
            ? things.Reach((string)thing!) * Number(words, "scale", 1) : 0;

    /// <summary>
    /// The second number of 'at' is the area's z, though it becomes the Y of the vector.
    /// </summary>
    static Vector2 At(Dictionary<string, JsonNode> words) => new((float)words["at"][0]!, (float)words["at"][1]!);

    /// <summary>
    /// A missing word gives the usual value; a word that holds something other than a number
    /// throws.
    /// </summary>
    static float Number(Dictionary<string, JsonNode> words, string word, float usual = 0) => (float?)words.GetValueOrDefault(word) ?? usual;

    public static JsonArray Write(Vector3 place) => new(Round(place.X), Round(place.Y), Round(place.Z));

    /// <summary>
    /// Going through decimal keeps the digits short in the file: 1.23456 becomes 1.235, without the
    /// tail of a float. NaN and infinity cannot be parsed and throw.
    /// </summary>
    static JsonNode Round(float value) => decimal.Parse(value.ToString("0.###", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
}
