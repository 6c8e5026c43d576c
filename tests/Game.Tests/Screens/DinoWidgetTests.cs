/*
 * Tests three dinosaur widgets on their own: the row of strength lights, the thumbnail and the
 * grid of kind buttons. The constructor copies one template with all three into a host, and each
 * test finds its widget with Objects.First and drives it directly, without a page around it. xUnit
 * makes a new instance for each case, so no state passes from one to the next.
 */
using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public sealed class DinoWidgetTests : IDisposable
{
    /// <summary>
    /// Strings on a component name the objects it is wired to, so a renamed child must be renamed
    /// there too. Frame and Portrait are each named twice, as sprite and as grayscale effect, and
    /// so carry both components.
    /// </summary>
    const string widgets = """
        { "children": {
          "Pips": { "AttributePipsUI": {} },
          "Thumb": {
            "CharacterThumbnailUI": { "alertIcon": "Alert", "frameSprite": "Frame", "portraitSprite": "Portrait", "glowSprite": "Glow", "frameGrayscale": "Frame", "portraitGrayscale": "Portrait", "evoLevelLabel": "Level" },
            "children": {
              "Alert": { "sprite": "alert" }, "Frame": { "sprite": "card_dino_border", "IconEffectGrayscale": {} }, "Portrait": { "sprite": "paw", "IconEffectGrayscale": {} },
              "Glow": { "sprite": "glow" }, "Level": { "text": "" } } },
          "Buttons": { "Grid": {}, "CharacterDataButtonGrid": { "characterDataList": ["species/Trex", "species/Mosasaurus"], "characterDataButtonPrefab": "test/Button", "characterDataButtonGrid": "." } }
        } }
        """;

    readonly GameHost game = Keeping.Game(("templates/test/Widgets", widgets),
        ("templates/test/Button", """{ "size": 20, "Button": {}, "CharacterDataButton": { "button": "." } }"""));

    public DinoWidgetTests() => game.Do(() => Objects.Copy(Assets.Template("test/Widgets")!));

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Measured as (total - least) / (most - least), 2532 lies at 312 / 780 = 0.4 and lights three,
    /// while 145 lies at 15 / 20 = 0.75 and lights all five. Totals outside the range end at one
    /// and at five.
    /// </summary>
    [Theory]
    [InlineData(2220, 2220, 3000, 1), InlineData(1000, 2220, 3000, 1), InlineData(2532, 2220, 3000, 3), InlineData(2844, 2220, 3000, 5),
        InlineData(9000, 2220, 3000, 5)]
    [InlineData(140, 130, 150, 3), InlineData(145, 130, 150, 5), InlineData(12, 10, 14, 3), InlineData(13, 10, 14, 5)]
    public void As_many_of_five_lights_shine_as_a_dinosaur_is_strong(float total, float least, float most, int shining) => game.Do(() =>
    {
        var pips = Objects.First<AttributePipsUI>()!;
        Sprite[] row = [.. Enumerable.Range(0, 5).Select(_ => pips.Object.Add<Sprite>())];
        pips.SetPips(row, total, least, most);
        Assert.Equal(shining, row.Count(pip => pip.color == pips.activePipColor));
        Assert.Equal(pips.activePipColor, row[0].color);
    });

    [Fact]
    public void A_thumbnail_shows_what_the_dinosaur_can_become_and_whether_it_is_chosen() => game.Do(() =>
    {
        var thumb = Objects.First<CharacterThumbnailUI>()!;
        thumb.Set(new PlayerDino(Keeping.Wild(DinosaurIDs.Trex, 15, 2)), 9);
        Assert.Equal(("portrait/Trex 3", "03", false), (thumb.portraitSprite.sprite, thumb.evoLevelLabel.text, thumb.alertIcon.ActiveSelf));

        thumb.SetSelected(true);
        // Selecting twice must change nothing more: a suffix added again would spoil the frame's
        // name.
        thumb.SetSelected(true);
        Assert.Equal(("card_dino_border_active", true), (thumb.frameSprite.sprite, thumb.glowSprite.Enabled));
        thumb.SetSelected(false);
        Assert.Equal(("card_dino_border", false), (thumb.frameSprite.sprite, thumb.glowSprite.Enabled));
    });

    [Fact]
    public void Each_kind_gets_one_button() => game.Do(() =>
    {
        var grid = Objects.First<CharacterDataButtonGrid>()!;
        grid.InitializeGrid();
        // The second filling must not double the children. Its buttons follow the order of
        // characterDataList, so index 1 is the Mosasaurus.
        var buttons = grid.InitializeGrid();
        Assert.Equal(2, grid.Object.Children.Count);

        CharacterData? clicked = null;
        buttons[1].OnButtonClicked = kind => clicked = kind;
        buttons[1].Button.Clicks.Run();
        Assert.Same(Keeping.Kind(DinosaurIDs.Mosasaurus), clicked);
    });
}
