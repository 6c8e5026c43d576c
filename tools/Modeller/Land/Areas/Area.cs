/*
 * Builds a complete area from its plan and writes it out as models, terrain, map and places. Read
 * finds the name and the content folder from the path of the plan and calls the constructor, which
 * makes the parts one after another, each from those before it. Write only saves what the
 * constructor made or derives models from it, so it can run at any time afterwards.
 */
using System.Text.Json;

namespace Modeller.Land.Areas;

/// <summary>A whole area, made from its plan.</summary>
public sealed class Area
{
    static readonly JsonSerializerOptions plain = new() { WriteIndented = true, IndentSize = 1 };

    public Area(string name, AreaPlan plan, Things things, Workshop workshop, IEnumerable<Vector3> stages)
    {
        // The order matters: Ground needs the floors of Settlement, Wildlife needs Ground and the
        // places already taken, and Planting needs Surface and also keeps the places taken by
        // Wildlife and the stages.
        Name = name;
        Plan = plan;
        Things = things;
        Settlement = new Settlement(plan, things);
        Ground = new Ground(plan, Settlement.Floors);
        Waters = new Waters(plan, Ground, workshop);
        Surface = new Surface(plan, Ground, workshop);
        Wildlife = new Wildlife(plan, Ground, Settlement.Taken.Concat(Settlement.Pastures));
        Planting = new Planting(plan, things, Ground, Surface, Settlement.Taken.Concat(Wildlife.Taken).Concat(stages), Settlement.Pastures);
        // The maker receives this area unfinished: the parts above are set, but HighGrass is still
        // null.
        Terrain = TerrainMaker.Make(this);
        // The type needs its namespace in front here, since the plain name means the property, an
        // array.
        HighGrass = workshop.On(Terrain, terrain =>
        {
            Meadows.Sow(terrain, plan, Ground, Settlement.Covered);
            return Areas.HighGrass.Grow(terrain, plan, Ground);
        });
    }

    public string Name { get; }
    public AreaPlan Plan { get; }
    public Things Things { get; }
    public Ground Ground { get; }
    public Surface Surface { get; }
    public Wildlife Wildlife { get; }
    public Planting Planting { get; }
    public Settlement Settlement { get; }
    public Waters Waters { get; }
    public HighGrass[] HighGrass { get; }
    public Engine.TerrainData Terrain { get; }

    /// <summary>The file lies in content/source/land/areas.</summary>
    public static Area Read(string file, Things things)
    {
        // The file name itself counts as one of the four levels, so
        // content/source/land/areas/x.json leads to content.
        string name = Path.GetFileNameWithoutExtension(file), content = Path.GetFullPath("../../../..", Path.GetFullPath(file));
        return new(name, AreaPlan.Read(file), things, new Workshop(content), Stages.Read(Path.Combine(content, "templates/quests", name + ".json")));
    }

    public void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        // The numbers in the file names are positions in the plan, so reordering its fences
        // changes which file holds which fence.
        for (int i = 0; i < Plan.Fences.Length; i++)
            ModelFile.Write(Path.Combine(folder, $"{Name}Fence{i}.glb"), "Fence", Settlement.Fence(Plan.Fences[i], Ground));
        for (int side = 0; side < Horizon.Sides; side++)
            ModelFile.Write(Path.Combine(folder, $"{Name}Horizon{side}.glb"), "Horizon", Horizon.Side(side, Plan, Ground));
        for (int i = 0; i < HighGrass.Length; i++) ModelFile.Write(Path.Combine(folder, $"{Name}HighGrass{i}.glb"), "High grass", HighGrass[i].Hull());
        using (var file = File.Create(Path.Combine(folder, Name + ".terrain"))) Terrain.Save(file);
        new AreaPicture(this).Map(Path.Combine(folder, Name + ".map.png"));
        File.WriteAllText(Path.Combine(folder, Name + ".places.json"), Settlement.Write(this).ToJsonString(plain));
    }
}
