namespace PexloGames.Tests;

public class CharacterTemplateTests
{
    [Theory]
    [InlineData("HumanRider (Male)")]
    [InlineData("HumanRider (Female)")]
    public void A_rider_comes_with_all_its_parts(string template)
    {
        using var paddock = new Paddock(more: $$""", "Other": { "template": "{{template}}" }""");
        paddock.Game.Run(1);
        Assert.All(paddock.Game.Do(() => Objects.All<Rider>().ToList()), rider => Assert.Equal("Idle", rider.riderAnim.State.Name));
    }

    public static TheoryData<string> Dinosaurs =>
        [.. Directory.GetFiles(Repository.Folder("content/made/dinosaurs"), "*.glb").Select(file => Path.GetFileNameWithoutExtension(file)!)
            .Where(static name => File.Exists(Path.Combine(Repository.Folder("content/templates"), name + ".json")))]; // the others are small game

    [Theory]
    [MemberData(nameof(Dinosaurs))]
    public void A_dinosaur_comes_with_all_its_parts(string template)
    {
        using var game = new GameHost();
        var dino = game.Do(() => Objects.Copy(Assets.Template(template)!).Get<Dino>()!);
        game.Run(1);
        game.Do(() =>
        {
            dino.ToggleEvolutionGeometry(3, true);
            Assert.Equal("Evolution3", string.Join(", ", dino.evolutionMeshes.Where(age => age.mesh!.Object.IsActive).Select(age => age.mesh!.Object.Name)));
            dino.characterData = Assets.Load<CharacterDataList>("species/All")!.characters.First(kind => kind.prefab.Name == template);
            foreach (string call in new[] { "Roar", "Attack", "Hurt", "Murmur", "Death" })
            {
                var sound = Assets.Load<CallSoundData>("sound/voices/" + call)!;
                dino.Object.Get<AnimationManager>()!.PlayEventSound(sound);
                Assert.NotNull(sound.GetAudioClip());
            }
            Assert.Equal(16, Enum.GetValues<Point>().Count(point => dino.TrackingPoints!.Get(point) != dino.Object));
        });
    }
}
