/*
 * Writes one .glb file for each described creature, with its meshes, skeleton and clips. Make
 * reads the shared texts once, then handles the names in parallel: Person or Ages gets near and
 * far meshes from Sculptor, and Write binds them to a single skeleton. For animals that is the
 * adult's, which the meshes of the other ages share.
 */
namespace Modeller.Creatures;

/// <summary>Makes the dinosaurs and the people who ride them.</summary>
static class CreatureMaker
{
    // Few enough triangles to draw dozens of animals far away.
    const float farDetail = .2f, farDetailOfPeople = .25f;

    public static void Make(string source, string made)
    {
        var descriptions = new Descriptions(File.ReadAllText(Path.Combine(source, "species.txt")) + "\n" + File.ReadAllText(Path.Combine(source, "people.txt")));
        var clips = new ClipBook(File.ReadAllText(Path.Combine(source, "clips.txt")));
        Parallel.ForEach(descriptions.Names, name =>
        {
            var anatomy = AnatomyReader.Read(descriptions, name, Age.Adult);
            var meshes = anatomy.IsHuman ? Person(anatomy) : Ages(descriptions, anatomy);
            Write(Path.Combine(made, anatomy.IsHuman ? "people" : "dinosaurs", name + ".glb"), anatomy, meshes, clips);
        });
    }

    /// <summary>What people carry is small enough to stay as it is.</summary>
    static List<ModelMesh> Person(Anatomy anatomy)
    {
        var near = Sculptor.Build(anatomy);
        // Only body, details and hair get a far version; other meshes exist just once, without "
        // low" in their name.
        var far = Sculptor.Build(anatomy, farDetailOfPeople).Where(mesh => mesh.Name is "Body" or "Details" || mesh.Name.StartsWith("Hair "));
        return [.. near.Select(mesh => mesh.Scaled(anatomy.Scale, mesh.Name)), .. far.Select(mesh => mesh.Scaled(anatomy.Scale, mesh.Name + " low"))];
    }

    static List<ModelMesh> Ages(Descriptions descriptions, Anatomy adult)
    {
        // Done before the ages fan out over several threads, one of which takes up this same
        // adult.
        adult.Saddle!.Build();
        // AsOrdered keeps the meshes in the order of the ages, whichever is finished first.
        var ages = Enum.GetValues<Age>().AsParallel().AsOrdered().Select(age =>
            WithFar(age == Age.Adult ? adult : AnatomyReader.Read(descriptions, adult.Name, age), $"Evolution{(int)age}"));
        return [.. ages.SelectMany(meshes => meshes)];
    }

    static List<ModelMesh> WithFar(Anatomy anatomy, string body)
    {
        var meshes = new List<ModelMesh>();
        // The body is named after its age, so for age 2 this gives "Evolution2" and then
        // "Evolution2 low".
        foreach (float detail in (ReadOnlySpan<float>)[1, farDetail])
            foreach (var mesh in Sculptor.Build(anatomy, detail))
                meshes.Add(mesh.Scaled(anatomy.Scale, (mesh.Name == "Body" ? body : mesh.Name) + (detail < 1 ? " low" : "")));
        return meshes;
    }

    static void Write(string path, Anatomy anatomy, List<ModelMesh> meshes, ClipBook clips)
    {
        var file = new GlbFile(anatomy.Name);
        var skeleton = anatomy.Skeleton.Scaled(anatomy.Scale);
        var nodes = new SharpGLTF.Schema2.Node[skeleton.Count];
        // A parent's node is looked up here, so parents must stand before their children in the
        // skeleton.
        for (int i = 0; i < nodes.Length; i++)
            nodes[i] = file.AddNode(skeleton[i].Name, skeleton.FromParent(i), skeleton[i].Parent < 0 ? null : nodes[skeleton[i].Parent]);
        foreach (var point in Attachment.Of(anatomy)) file.AddNode(point.Name, point.Place - skeleton[point.Joint].Place, nodes[point.Joint]);

        var skin = file.Root.CreateSkin(anatomy.Name);
        // Takes each joint's resting place back to the origin: one at (0, 2, 1) gets a shift of
        // (0, -2, -1).
        skin.BindJoints([.. nodes.Select((node, i) => (node, Matrix4x4.CreateTranslation(-skeleton[i].Place)))]);
        skin.Skeleton = nodes[0];
        foreach (var mesh in meshes) file.AddMesh(mesh, skin);

        // Whole names are compared, so a " low" body is not taken. First throws if neither name is
        // there.
        var body = meshes.First(mesh => mesh.Name is "Evolution2" or "Body");
        var rig = new Rig(anatomy, skeleton, [.. body.Corners], clips.TuningFor(anatomy, anatomy.Scale));
        var writer = new ClipWriter(file, skeleton, nodes);
        foreach (var clip in new ClipBaker(rig, clips).All()) writer.Add(clip);
        file.Save(path);
    }
}
