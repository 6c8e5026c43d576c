namespace PexloGames.Tests;

public class WheelTests
{
    /// <summary>A player with two dinosaurs before him, and the wheels of the real game.</summary>
    sealed class Stage : IDisposable
    {
        public readonly InterfaceHost Host = new(""" "World": { "template": "ui/hud/OverWorld" } """);
        public readonly Rider Player;
        public readonly List<ContextWheelUnit> Opened = [];

        public Stage(int rank = 4)
        {
            Player = Host.Game.Do(() =>
            {
                ContextWheelManager.Instance!.ContextWheelToggled.Add(Opened.Add);
                return LocalPlayer.Enter(rank);
            });
            Host.Game.Frames(3);
        }

        public Dino NewDino(float x) => Host.Game.Do(() =>
        {
            var dino = Objects.Copy(Assets.Template("TriceratopsA")!, new Vector3(x, 0, 12)).Get<Dino>()!;
            dino.Owner = Player;
            return dino;
        });

        public void Tap(Dino dino)
        {
            Host.Game.Do(() =>
            {
                var tapped = new SceneObject("Tapped") { Tag = "Dino" };
                tapped.SetParent(dino.Object);
                tapped.Add<ContextWheelInteractable>().OnInteraction();
            });
            Host.Game.Run(0.6f);
        }

        public string[] Shown => Host.Game.Do(() => Objects.All<ContextButton>().ToArray().Where(button => button.Object.LocalScale != Vector3.Zero)
            .Select(button => button.buttonLabel!.text).Order(StringComparer.Ordinal).ToArray());

        public void Dispose() => Host.Dispose();
    }

    [Fact]
    public void A_tap_on_an_own_dinosaur_opens_what_can_be_done_with_it_and_the_next_one_closes_it()
    {
        using var stage = new Stage();
        var (first, second) = (stage.NewDino(-2), stage.NewDino(2));
        Assert.Empty(stage.Shown);

        stage.Tap(first);
        Assert.Equal(["Follow", "Info", "Mount"], stage.Shown);
        Assert.Equal(first.contextWheelNode, stage.Opened[0].uIFollowHide.target);

        stage.Tap(first);
        Assert.Empty(stage.Shown);

        stage.Tap(first);
        stage.Tap(second);
        Assert.Equal(["Follow", "Info", "Mount"], stage.Shown);
        Assert.Equal(2, stage.Opened.Count);

        stage.Host.Do(() => Objects.Destroy(second.Object));
        stage.Host.Game.Run(0.6f);
        Assert.Empty(stage.Shown);
    }
}
