/*
 * Loads one dinosaur model in a running game and checks its clip, skin weights, attachment node
 * and which side is left, then loads it again to show that the same instance comes back.
 */
namespace PexloGames.Tests;

public class ModelFileTests
{
    [Fact]
    public void A_dinosaur_is_read_whole()
    {
        using var game = new GameHost();
        var model = game.Do(() => ModelFile.Load("dinosaurs/TriceratopsA"))!;

        var attack = model.Clip("* Attack 1")!;
        Assert.Equal("Triceratops Attack 1", attack.Name);
        Assert.Single(attack.Events, e => e.Name == "ReachedCastingFrame");

        var body = model.Mesh("Evolution1")!;
        Assert.All(body.Skin!.Weights, weights => Assert.Equal(1, weights.X + weights.Y + weights.Z + weights.W, 2));
        // Four joints belong to each corner, so 100 positions go with 400 entries.
        Assert.Equal(body.Positions.Length * 4, body.Skin.JointsOfCorner.Length);
        Assert.Equal(ModelNodeKind.Attachment, model.Nodes[model.NodeIndex("saddleNode")].Kind);

        // Left is x below 0, also in the file's mirror.
        Assert.True(model.Nodes[model.NodeIndex("leftHandPoint")].Position.X < model.Nodes[model.NodeIndex("rightHandPoint")].Position.X);
        Assert.Same(model, game.Do(() => ModelFile.Load("dinosaurs/TriceratopsA")));
    }
}
