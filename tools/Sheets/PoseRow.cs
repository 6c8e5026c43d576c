using System.Globalization;
using Modeller;

/// <summary>Chosen poses side by side: "dinosaurs/Trex/Evolution2,Saddle/Roar/0.8/60".</summary>
static class PoseRow
{
    const int Width = 640, Height = 440, Columns = 3;

    public static Picture Draw(string made, string[] poses)
    {
        int columns = Math.Min(Columns, poses.Length);
        var row = new Picture(Width * columns, Height * ((poses.Length + columns - 1) / columns));
        row.Fill(ModelSheet.Paper);
        Parallel.For(0, poses.Length, i => row.Put(Pose(made, poses[i].Split('/')), i % columns * Width, i / columns * Height));
        return row;
    }

    static Picture Pose(string made, string[] words)
    {
        var model = new ModelReader(Path.Combine(made, words[0], words[1] + ".glb"));
        float Number(int word, float otherwise) => words.Length > word ? float.Parse(words[word], CultureInfo.InvariantCulture) : otherwise;
        var corners = model.Pose(words[2].Split(','), words.Length > 3 && words[3] != "" ? words[3] : null, Number(4, 0));
        var view = Viewpoint.Around([.. corners.Select(corner => corner.Position)], Number(5, 58), Number(6, 10), Width / (float)Height);
        return new Studio(corners) { Ground = ModelSheet.Paper, Silhouette = words.Contains("black") }.Take(view, Width, Height);
    }
}
