using System.Text.Json;

namespace Modeller.Land.Areas;

/// <summary>A whole area, made from its plan.</summary>
public sealed class Area
{
    static readonly JsonSerializerOptions plain = new() { WriteIndented = true, IndentSize = 1 };

    public Area(string name, AreaPlan plan, Things things)
    {
        (Name, Plan, Things) = (name, plan, things);
        Settlement = new Settlement(plan, things);
        Ground = new Ground(plan, Settlement.Floors);
        Surface = new Surface(plan, Ground);
        Planting = new Planting(plan, Ground, Surface, Settlement.Taken);
    }

    public string Name { get; }
    public AreaPlan Plan { get; }
    public Things Things { get; }
    public Ground Ground { get; }
    public Surface Surface { get; }
    public Planting Planting { get; }
    public Settlement Settlement { get; }

    public static Area Read(string file, Things things) => new(Path.GetFileNameWithoutExtension(file), AreaPlan.Read(file), things);

    public void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        for (int i = 0; i < Plan.Fences.Length; i++) ModelFile.Write(Path.Combine(folder, $"{Name}Fence{i}.glb"), "Fence", Settlement.Fence(Plan.Fences[i], Ground));
        using (var file = File.Create(Path.Combine(folder, Name + ".terrain"))) TerrainMaker.Make(this).Save(file);
        new AreaPicture(this).Map(Path.Combine(folder, Name + ".map.png"));
        File.WriteAllText(Path.Combine(folder, Name + ".places.json"), Settlement.Write(Name, Ground).ToJsonString(plain));
    }
}
