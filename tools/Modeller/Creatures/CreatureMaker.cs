/// <summary>Makes the dinosaurs and the people who ride them.</summary>
static class CreatureMaker
{
    static readonly Dictionary<string, string> files = new()
    {
        ["Ankylosaurus"] = "dinosaurs/AnkylosaurusA", ["Brontosaurus"] = "dinosaurs/BrontosaurusA", ["Stegosaurus"] = "dinosaurs/StegosaurusA",
        ["Triceratops"] = "dinosaurs/TriceratopsA", ["Velociraptor"] = "dinosaurs/VelociraptorA", ["Tyrannosaurus"] = "dinosaurs/Trex",
        ["Spinosaurus"] = "dinosaurs/Spinosaurus", ["Pteranodon"] = "dinosaurs/PteranodonA", ["Mosasaurus"] = "dinosaurs/Mosasaurus",
        ["Rider"] = "people/Man",
    };

    public static void Make(string source, string made)
    {
        Directory.CreateDirectory(Path.Combine(made, "dinosaurs"));
        Directory.CreateDirectory(Path.Combine(made, "people"));
        var book = new ClipBook(File.ReadAllText(Path.Combine(source, "clips.txt")));
        Parallel.ForEach(Creature.Load(File.ReadAllText(Path.Combine(source, "species.txt"))).Where(c => files.ContainsKey(c.Key)), creature =>
        {
            creature.Value.Build();
            var rig = new Rig(creature.Value);
            book.Stand(rig);
            Glb.Save(Path.Combine(made, files[creature.Key] + ".glb"), creature.Value, book.For(rig).Select(clip => book.Bake(clip, rig)));
        });
        File.Copy(Path.Combine(made, "people/Man.glb"), Path.Combine(made, "people/Woman.glb"), true);
    }
}
