using System.Text.Json;
using System.Text.Json.Nodes;

namespace Modeller.Land.Areas;

/// <summary>The places of the story in an area. They are kept free, so that people there are visible and can be reached.</summary>
static class Stages
{
    const float radius = 4;

    /// <summary>Circles that must stay free: x, radius, z. The file is the template with the story's places.</summary>
    public static IEnumerable<Vector3> Read(string file)
    {
        if (!File.Exists(file)) yield break; // nothing is told there yet

        var places = JsonNode.Parse(File.ReadAllText(file), documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!;
        foreach (var (_, place) in places["children"]!.AsObject())
            if (place!["position"] is { } at) yield return new((float)at[0]!, radius, (float)at[2]!);
    }
}
