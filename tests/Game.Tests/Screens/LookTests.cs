namespace PexloGames.Tests;

public sealed class LookTests : IDisposable
{
    readonly GameHost game = new("Looks", new Dictionary<string, string>
    {
        ["scenes/Looks"] = """{ "children": { "Wardrobe": { "template": "people/Wardrobe" }, "Manager": { "NetCharacterAppearanceManager": { "defaultCharacterAppearance": "people/DefaultFemale" } } } }""",
        ["templates/Player"] = """{ "NetView": {}, "Model": { "mesh": "people/Man" }, "NetCharacterAppearance": {} }""",
    });

    public void Dispose() => game.Dispose();

    static CharacterMaterialDatabase Materials => CharacterMaterialDatabase.Instance;

    static NetCharacterAppearance Player() => Objects.Copy(Assets.Template("Player")!).Get<NetCharacterAppearance>()!;

    [Fact]
    public void A_scene_can_ask_for_somebody_of_a_kind_of_people() => game.Do(() =>
    {
        Objects.Create<CharacterScriptableManager>("Appearances").characterAppearanceDict = Assets.Load<CharacterAppearanceSOdict>("people/Appearances")!;
        var activation = Objects.Create<SpawnNPCActivation>("Stranger");
        activation.npcAppearanceDataName = "Wanderers";
        activation.spawnPosition = new("Camp") { Position = new(3, 0, 4) };
        activation.Activate(new());
        Assert.Equal(new(3, 0, 4), Objects.First<NPC>()!.Object.Position);
    });

    [Fact]
    public void A_look_travels_in_six_bytes()
    {
        game.Do(() =>
        {
            Material Numbered(byte id) => Materials.characterMaterialsByID[id];
            var sender = Player();
            sender.ChangeCharacterAppearance(new CharacterAppearanceData(null, Genders.Male, Numbered(5), Numbered(6), Numbered(9), new Hair(Numbered(2), 1), 0,
                -2, false, true, true));
            byte[] message = sender.Pack();
            Assert.Equal([0x1E, 0x90, 0x82, 0x04, 0x03, 0x01], message);

            var receiver = Player();
            receiver.ToggleCosmeticsRPC(message);
            Assert.Equal(message, receiver.Pack());
            Assert.Equal(["Body", "Details", "Hair 1", "Weapon 0", "Second Weapon 0", "Earpiece", "Shoulder Pad"], Shown(receiver));
            Assert.Same(Numbered(2), receiver.Object.Find("Hair 1")!.Get<Renderer>()!.SharedMaterial);
        });
    }

    static IEnumerable<string> Shown(Component person) =>
        person.Object.Children.Where(child => child.IsActive && child.Get<Renderer>() is not null).Select(child => child.Name);

    [Theory]
    [InlineData(new byte[0]), InlineData(new byte[] { 0x1E, 0x90, 0x82, 0x04, 0x03 }), InlineData(new byte[] { 255, 255, 255, 255, 255, 255 })]
    public void Nonsense_from_others_does_no_harm(byte[] message)
    {
        game.Do(() =>
        {
            var receiver = Player();
            receiver.ChangeCharacterAppearance(new CharacterAppearanceData(Materials.defaultMale));
            receiver.ToggleCosmeticsRPC(message);
            Assert.Contains("Hair 0", Shown(receiver));
            Assert.Same(Materials.defaultMale.shirtMaterial, receiver.CurrentCharacterAppearanceData.shirtMaterial);
        });
    }

    [Fact]
    public void What_is_not_in_the_wardrobe_is_sent_as_the_usual_one()
    {
        game.Do(() =>
        {
            var sender = Player();
            sender.ChangeCharacterAppearance(new CharacterAppearanceData(Materials.defaultMale) { shirtMaterial = new Material() });
            var receiver = Player();
            receiver.ToggleCosmeticsRPC(sender.Pack());
            Assert.Same(Materials.defaultMale.shirtMaterial, receiver.CurrentCharacterAppearanceData.shirtMaterial);
        });
    }

    [Fact]
    public void A_look_is_stored_with_every_change_and_comes_back()
    {
        game.Do(() =>
        {
            var manager = Objects.First<NetCharacterAppearanceManager>()!;
            var player = Player();
            manager.Initialize(player);
            Assert.Equal(Genders.Female, player.CurrentCharacterAppearanceData.gender);
            Assert.False(Preferences.Plain.Has(NetCharacterAppearanceManager.APPEARANCE_KEY));

            player.ToggleTank(2);
            player.SetCharacterMaterial(new Material(), CharacterAppearance.SHIRT_MATERIAL_INDEX); // cannot be found again
            string text = Preferences.Plain.GetText(NetCharacterAppearanceManager.APPEARANCE_KEY);
            Assert.Contains("<gender>Female</gender>", text);
            Assert.DoesNotContain("shirtMaterialID", text);

            var next = Player();
            manager.Initialize(next);
            var look = next.CurrentCharacterAppearanceData;
            Assert.Equal((2, Materials.defaultFemale.shirtMaterial, Materials.defaultFemale.hair.hairMaterial),
                (look.tankIndex, look.shirtMaterial, look.hair.hairMaterial));
        });
    }

    [Theory]
    [InlineData("<Nonsense"), InlineData("<Other />"),
        InlineData("<CharacterAppearanceDataSerializable><gender>7</gender></CharacterAppearanceDataSerializable>")]
    public void A_stored_look_that_cannot_be_read_is_replaced(string text)
    {
        game.Expect("cannot be read");
        game.Do(() =>
        {
            Preferences.Plain.SetText(NetCharacterAppearanceManager.APPEARANCE_KEY, text);
            var player = Player();
            Objects.First<NetCharacterAppearanceManager>()!.Initialize(player);
            Assert.Equal(Genders.Female, player.CurrentCharacterAppearanceData.gender);
        });
    }

    [Fact]
    public void Everything_on_offer_can_be_worn_stored_and_sent()
    {
        game.Do(() =>
        {
            var db = Materials.db;
            Assert.Equal(db.Scrape().Count, Materials.materialStringToID.Count);
            foreach (var gender in new[] { Genders.Male, Genders.Female })
            {
                var person = NPCSpawner.Instance.SpawnNPC(gender == Genders.Male ? Materials.defaultMale : Materials.defaultFemale)
                    .Object.Get<CharacterAppearance>()!;
                var styles = db.HairStyles.FindAll(style => style.gender == gender);
                foreach (var style in styles)
                {
                    person.ToggleHair(style.mesh);
                    Assert.Equal(style.mesh is not null, person.CurrentCharacterAppearanceData.hair.hairMeshIndex >= 0);
                    foreach (var colour in style.colors) Assert.Equal(style.name, db.GetHairStyleFromColor(colour.material).name);
                }
                Assert.True(Free(styles) >= 2 && Free(db.Outfits.FindAll(outfit => outfit.gender == gender)) >= 2
                    && Free(db.Skintones.FindAll(skin => skin.gender == gender)) >= 3);
            }
            // Buying one thing does not unlock another.
            var locked = db.HairStyles.FindAll(style => style.state == AppearanceDatabaseSO.State.Locked);
            Assert.Equal(locked.Count, locked.DistinctBy(style => style.ID).Count());
        });

        static int Free<T>(List<T> options) where T : AppearanceDatabaseSO.IAppearanceOption =>
            options.Count(option => option.State == AppearanceDatabaseSO.State.Available);
    }
}
