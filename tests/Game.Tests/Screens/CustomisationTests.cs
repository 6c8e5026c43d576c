namespace PexloGames.Tests;

public sealed class CustomisationTests : IDisposable
{
    const string cards = "Customisation/Paper/Pages/", tabs = "Customisation/Paper/Tabs/";

    readonly TemporaryFolder saves = new();
    GameHost game;

    public CustomisationTests() => game = Open("Town");

    public void Dispose()
    {
        game.Dispose();
        saves.Dispose();
    }

    GameHost Open(string scene) => new(scene, new Dictionary<string, string>
    {
        ["scenes/" + scene] = """
            { "children": {
              "Wardrobe": { "template": "people/Wardrobe" },
              "Supplies": { "SupplyContainer": { "Gold": "supplies/Silver", "Gems": "supplies/Gems", "Meat": "supplies/Food" } },
              "Framework": { "OversightModel": { "needMoreCurrencyPopup": null }, "UIFramework": {
                "uiRoot": "/Screen", "showInfoSpawn": "/Screen", "showInfoAnchor": "/Screen", "SystemInfoDialog": "ui/popups/Toast", "systemConfirmPopup": "ui/popups/Confirm",
                "feedbackSystemAlertPopup": null, "sellDinoPopup": null, "moveDinoPopup": null, "craftItemPopup": null } },
              "Screen": { "Interface": {}, "children": { "Customisation": { "template": "screens/Customisation" } } } } }
            """,
    }, saves: saves);

    CharacterAppearanceUI Panel => game.Do(() => Objects.First<CharacterAppearanceUI>()!);
    CharacterAppearanceData Look => game.Do(() => Panel.target.CurrentCharacterAppearanceData);
    string? Hair => Look.hair.hairMaterial?.AssetName;

    void Click(string path)
    {
        game.Player.Click(path);
        game.Run(1);
    }

    [Fact]
    public void A_locked_hair_style_can_be_tried_on_and_is_kept_once_bought()
    {
        game.Run(1);
        Click(cards + "HairStylePage/HairStyles/HeadCard1");
        Assert.Equal("QuiffBrown", Hair);
        Assert.False(Panel.GemUnlockButton.Object.IsActive);

        Click(cards + "HairStylePage/HairStyles/HeadCard4");
        Assert.Equal("MohawkBrown", Hair);
        Assert.Equal((false, true, "60"), (Panel.ConfirmChangesButton.Enabled, Panel.lockedBannerGO.IsActive,
            Panel.GemUnlockButton.Object.GetBelow<Label>()!.text));

        Click(tabs + "Outfit");
        Assert.Equal("QuiffBrown", Hair);
        Assert.Equal((true, false), (Panel.ConfirmChangesButton.Enabled, Panel.GemUnlockButton.Object.IsActive));

        Click(tabs + "HairStyle");
        Click(cards + "HairStylePage/HairStyles/HeadCard4");
        game.Do(() => SupplyContainer.Instance.Gems.Initialize(59));
        Click("Customisation/Paper/Unlock");
        Assert.False(Panel.ConfirmChangesButton.Enabled);

        game.Run(1); // the button waits
        game.Do(() => SupplyContainer.Instance.Gems.Initialize(60));
        Click("Customisation/Paper/Unlock");
        Click("Confirm/Sheet/Answers/AcceptButton"); // it takes all that he has
        Assert.Equal((true, "MohawkBrown", 0), (Panel.ConfirmChangesButton.Enabled, Hair, game.Do(() => SupplyContainer.Instance.Gems.Amount)));

        game.Dispose();
        game = Open("Town");
        game.Run(1);
        Click(cards + "HairStylePage/HairStyles/HeadCard4");
        Assert.True(Panel.ConfirmChangesButton.Enabled);
    }

    [Fact]
    public void What_is_chosen_on_one_tab_stays_on_the_others()
    {
        game.Run(1);
        Click(tabs + "Outfit");
        Click(cards + "OutfitPage/Outfits/Card2");
        Click(tabs + "HairStyle");
        Click(cards + "HairStylePage/HairStyles/HeadCard2");
        Click(tabs + "HairColour");
        var colours = game.Do(() => Panel.hairColorContentGrid.Object.Children.Select(card => card.Get<CharacterAccessoryPanel>()!).ToArray());
        Assert.Equal(["Brown", "Black", "Blond", "Red", "Silver", "Teal"], colours.Select(card => card.nameLabel!.text));

        game.Do(() => colours[3].button.Click());
        Click(tabs + "Skin");
        Assert.Equal(("PonytailRed", "SunriseTop", "SunriseTrousers"), (Hair, Look.shirtMaterial?.AssetName, Look.pantsMaterial?.AssetName));
    }

    [Fact]
    public void A_locked_skin_tone_does_not_stay_either()
    {
        game.Do(() =>
        {
            var skins = Panel.styleDB.Skintones;
            int last = skins.FindIndex(skin => skin.name == "Umber Male");
            skins[last] = skins[last] with { state = AppearanceDatabaseSO.State.Locked };
        });
        game.Run(1);
        Click(tabs + "Skin");
        game.Do(() => Panel.skinContentGrid.Object.Children[5].Get<Button>()!.Click());
        Assert.Equal(("SkinUmber", false), (Look.skinMaterial?.AssetName, Panel.ConfirmChangesButton.Enabled));

        Click(tabs + "HairStyle");
        Assert.Equal(("SkinHoney", true), (Look.skinMaterial?.AssetName, Panel.ConfirmChangesButton.Enabled));
    }

    [Fact]
    public void A_new_player_chooses_man_or_woman_and_cannot_buy_yet()
    {
        game.Dispose();
        game = Open("Start");
        game.Run(1);
        Click("Customisation/Stage/Genders/Female");
        Assert.Equal(Genders.Female, Look.gender);
        Assert.Contains("Female", game.Do(() => Panel.styleDB.GetHairStyleFromColor(Look.hair.hairMaterial).name));
        Assert.Equal(5, game.Do(() => Panel.hairStyleContentGrid.Object.Children.Count));

        Click(cards + "HairStylePage/HairStyles/HeadCard4");
        Click("Customisation/Paper/Unlock");
        Assert.False(Panel.ConfirmChangesButton.Enabled);
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(2)]
    public void Hair_that_is_clicked_while_the_model_changes_is_the_new_ones(int frames)
    {
        game.Run(1);
        game.Do(() => Panel.femaleButton.Click());
        if (frames > 0) game.Frames(frames);
        game.Do(() => Panel.hairStyleContentGrid.Object.Children[2].Get<Button>()!.Click());
        Assert.Equal(Genders.Female, game.Do(() => Panel.styleDB.GetHairStyleFromColor(Look.hair.hairMaterial).gender));
    }

    [Fact]
    public void A_companion_is_remembered_at_once()
    {
        game.Run(1);
        Click(tabs + "Companion");
        game.Do(() => Panel.companionContentGrid.Object.Children[1].Get<Button>()!.Click());
        Assert.Equal("Pip", game.Do(() => CompanionManager.GetSelectedCompanionPrefab()?.nickname));
        Assert.Equal("Bonus [c][00FF00]10%[-][/c] Speed Boost", Panel.companionBuffText.text);

        game.Do(() => Panel.companionContentGrid.Object.Children[2].Get<Button>()!.Click());
        Assert.False(Panel.ConfirmChangesButton.Enabled);
        game.Do(() => Panel.companionContentGrid.Object.Children[0].Get<Button>()!.Click());
        Assert.Null(game.Do(CompanionManager.GetSelectedCompanionPrefab));
    }
}
