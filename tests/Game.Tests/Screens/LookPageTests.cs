/*
 * Tests the page where the player chooses his name, hair and companion, and what remains of the
 * choice when he leaves it by Confirm, Enter, Escape or a change of view. LookPageTests stores a
 * name, opens the page and waits two seconds before each test, so its tests begin on a settled
 * page. FirstLookTests needs the opening itself and therefore starts its own host and steps
 * through it frame by frame. Results are read from the preferences, the network name, the current
 * view and the figure on the page.
 */
namespace PexloGames.Tests;

public sealed class LookPageTests : IDisposable
{
    const string page = "CharacterPage/Place/Middle/Look/";

    readonly GameHost game = GameHost.InBase();

    public LookPageTests()
    {
        game.Do(() =>
        {
            // Stored before the view changes, because the page fills its name field from it and
            // the tests expect to find it there.
            Preferences.Protected.SetText("PlayerName", "Hazel Fox");
            MainSceneUIManager.Instance!.ChangeView(ViewNames.CharacterCustomizationView);
        });
        game.Run(2);
    }

    public void Dispose() => game.Dispose();

    TextInput Name => game.Do(() => Objects.First<CharacterCustomizationView>()!.nameInput);
    /// <summary>
    /// The name as it is saved, which stays the old one while the field already holds something
    /// else.
    /// </summary>
    string Stored => game.Do(() => Preferences.Protected.GetText("PlayerName"));

    [Fact]
    public void A_new_look_and_name_are_kept_and_the_game_goes_on()
    {
        Assert.Equal("Hazel Fox", Name.Value);
        game.Player.Click(page + "Paper/Pages/HairStylePage/HairStyles/HeadCard3");
        game.Do(() => Name.Value = "Hazel Wolf");
        game.Player.Click(page + "Paper/Confirm");
        game.Run(1);

        Assert.Equal(("Hazel Wolf", "Hazel Wolf", ViewNames.Follow),
            (Stored, game.Do(() => Net.PlayerName), game.Do(() => MainSceneUIManager.Instance!.CurrentViewName)));
        // Loads the saved look instead of asking the figure, so this fails if Confirm only changed
        // what is on screen.
        Assert.Equal("CurlyBrown", game.Do(() => NetCharacterAppearanceManager.LoadCharacterAppearance()!.hair.hairMaterial!.AssetName));
    }

    [Fact]
    public void Enter_keeps_the_name_and_he_goes_on_with_his_look()
    {
        // Two letters are too few: the old name stays stored, the field keeps the keyboard and the
        // alert opens.
        Write("Bo");
        Assert.Equal(("Hazel Fox", true, true), (Stored, game.Do(static () => PlayerScreen.IsTyping), IsToldWhyNot()));
        // Three letters are still too few, so it is the typing that closes the alert and not a
        // valid name.
        game.Do(() => Name.Value = "Bob");
        Assert.False(IsToldWhyNot());
        Write("Hazel Wolf");
        // Unlike Confirm, Enter saves the name and frees the keyboard but stays on the page.
        Assert.Equal(("Hazel Wolf", "Hazel Wolf", false, ViewNames.CharacterCustomizationView),
            (Stored, game.Do(static () => Net.PlayerName), game.Do(static () => PlayerScreen.IsTyping), game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName)));

        bool IsToldWhyNot() => game.Do(static () => Objects.First<CharacterCustomizationView>()!.alertIconEvents.IsOpen);

        void Write(string name)
        {
            // The field is selected before the text is set, since tuples assign from left to
            // right, and it must be selected for Enter to reach it.
            game.Do(() => (Name.IsSelected, Name.Value) = (true, name));
            game.Player.Press(Key.Enter);
            game.Run(0.5f);
        }
    }

    [Fact]
    public void Whoever_is_taken_from_the_page_while_he_writes_can_walk_again()
    {
        game.Player.Click(game.Do(() => Name.Object.Path));
        Assert.True(game.Do(static () => PlayerScreen.IsTyping));
        // Leaves without Enter or Confirm, so the change of view alone has to end the typing.
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow)); // as a defeat does in the end
        game.Run(1);
        Assert.False(game.Do(static () => PlayerScreen.IsTyping));
    }

    [Fact]
    public void A_bald_head_forgets_no_colour()
    {
        const string colours = "Pages/HairColourPage/HairColours/", styles = "Pages/HairStylePage/HairStyles/";
        // Picks a colour, then a style, then another style. The colour chosen at the start must
        // come back with the last one, which gives QuiffBlack.
        foreach (string card in (string[])["Tabs/HairColour", colours + "HeadCard1", "Tabs/HairStyle", styles + "HeadCard5", styles + "HeadCard1"])
        {
            game.Player.Click(page + "Paper/" + card);
            game.Run(1);
            game.Do(static () => // the cards of colours have no names of their own
            {
                // Done after each click, because the next path relies on these names. The count
                // starts at zero, so HeadCard1 is the second panel found.
                foreach (var (i, shown) in Objects.All<CharacterAccessoryPanel>().Index()) shown.Object.Name = "HeadCard" + i;
            });
        }
        Assert.Equal("QuiffBlack", game.Do(static () => Objects.First<CharacterAppearanceUI>()!.target.CurrentCharacterAppearanceData.hair.hairMaterial!.AssetName));
    }

    [Fact]
    public void Who_is_still_getting_off_finds_his_own_look()
    {
        var hair = game.Do(static () =>
        {
            var (style, look) = (Objects.First<CharacterAppearanceUI>()!.styleDB.HairStyles[1], Game.LocalRider!.Look!);
            // Changes the rider's look directly, without the cards, and returns the material so
            // that it can be compared at the end.
            look.ToggleHair(style.mesh);
            look.SetCharacterMaterial(style.colors[0].material, CharacterAppearance.HAIR_MATERIAL_INDEX);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
            Keeping.Saddle("TriceratopsA", level: 5);
            return style.colors[0].material;
        });
        game.Run(1);
        game.Do(static () =>
        {
            // Dismounting and opening the page happen in one step with no time between them, so
            // the page opens while he is still getting off. It must show the rider's own hair all
            // the same.
            Game.LocalRider!.Dismount();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.CharacterCustomizationView);
        });
        game.Run(1);
        Assert.Equal(hair, game.Do(static () => Objects.First<CharacterAppearanceUI>()!.target.CurrentCharacterAppearanceData.hair.hairMaterial));
    }

    [Fact]
    public void A_companion_that_was_paid_for_comes_however_the_page_is_left()
    {
        // Takes a companion other than the selected one, so that the choice is a real change.
        var other = game.Do(() => Assets.Templates(CompanionManager.RESOURCE_PATH).Select(static template => template.Get<Companion>()!)
            .First(static companion => companion != CompanionManager.SelectedCompanionPrefab));
        game.Do(() => CompanionManager.SetSelectedCompanion(other));
        game.Player.Press(Key.Escape);
        game.Run(2);
        // The lower bound is above 1, so a buff that changes nothing fails: the new companion must
        // be at work although Confirm was never clicked.
        Assert.InRange(game.Do(() => Game.LocalRider!.battleEntity.CompanionBuffAmount(other.Buff)), 1.01f, 2);
    }

    /// <summary>
    /// Four spaces trim to nothing and Ann has three letters, so both also switch on the note about
    /// length. The last name is long enough and is refused for its word alone, without the note.
    /// </summary>
    [Theory]
    [InlineData("    ", "Invalid Name!"), InlineData("Ann", "That name is too short"), InlineData("Captain Shit", "No swear words in names, please")]
    public void A_bad_name_changes_nothing_and_says_why(string name, string why)
    {
        game.Do(() => Name.Value = name);
        game.Player.Click(page + "Paper/Confirm");
        game.Run(1);
        Assert.Equal(("Hazel Fox", ViewNames.CharacterCustomizationView, why),
            (Stored, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName),
                game.Do(() => Objects.First<CharacterCustomizationView>()!.validationErrorLabel.text)));
        // The field is selected again, so he can correct the name at once.
        Assert.True(game.Do(() => Name.IsSelected));
        Assert.Equal(name.Trim().Length < 4, game.Do(() => Objects.First<NameLengthNote>()!.label.Enabled));

        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.CharacterCustomizationView));
        game.Run(1);
        // Looks at the visibility of the error and not its text: after leaving and coming back it
        // must be hidden.
        Assert.Equal(0, game.Do(static () => Objects.First<CharacterCustomizationView>()!.validationErrorLabel.alpha)); // it is the old name again
    }
}

public class FirstLookTests
{
    [Fact]
    public void No_figure_lies_over_the_page_while_it_opens()
    {
        using var game = GameHost.InBase();
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.CharacterCustomizationView));
        int clipped = 0;
        // One second in single frames, because a figure that lies over the page for just one frame
        // would be missed by a longer run.
        for (int frame = 0; frame < Time.FramesPerSecond; frame++)
        {
            game.Frames(1);
            game.Do(() =>
            {
                // In the first frames the page may not be there yet; those are passed over.
                if (Objects.First<CharacterAppearanceUI>() is not { } page) return;

                // Gathers the active skins of both avatar tabs and of the hair cards, since hidden
                // ones cannot cover anything.
                Renderer[] seen = [.. page.maleTabAvatars.Concat(page.femaleTabAvatars).Select(static figure => figure.Object).Append(page.hairStyleContentGrid.Object)
                    .SelectMany(static part => part.GetAllBelow<SkinnedRenderer>()).Where(static skin => skin.IsActive)];
                // A material is clipped to the page by this keyword, so one skin without it in a
                // single frame fails the test.
                Assert.All(seen, static skin => Assert.All(skin.materials, static material => Assert.Contains("_SOFT_CLIP_ON", material!.keywords)));
                clipped += seen.Length;
            });
        }
        // Assert.All also passes on an empty list. The sum over the frames proves that there were
        // figures to check.
        Assert.NotEqual(0, clipped);
    }
}
