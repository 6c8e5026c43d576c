namespace PexloGames.Tests;

public class HelperTests
{
    [Fact]
    public void Regions_of_a_grid_are_numbered_in_the_order_they_are_met()
    {
        int[,] rows = { { 0, 0, 0, 1, 0 }, { 1, 1, 0, 0, 1 }, { 0, 1, 0, 0, 1 }, { 0, 0, 1, 0, 0 }, { 0, 0, 0, 0, 0 } };
        rows.Transpose(); // written as rows, read as [x, y]

        var edges = Algorithms.GenerateConnectivityArray(rows, cell => cell == 1, out int count);
        Assert.Equal((4, 1, 2, 2, 3, 4), (count, edges[3, 0], edges[0, 1], edges[1, 2], edges[4, 2], edges[2, 3]));

        var corners = Algorithms.GenerateConnectivityArray(rows, cell => cell == 1, out count, includeDiagonals: true);
        Assert.Equal((2, 1, 2, 2), (count, corners[4, 2], corners[0, 1], corners[2, 3]));
    }

    [Fact]
    public void One_region_may_fill_a_large_grid()
    {
        var ids = Algorithms.GenerateConnectivityArray(new bool[1024, 1024], cell => !cell, out int count);
        Assert.Equal((1, 1), (count, ids[1023, 1023]));
    }

    [Fact]
    public void Lists_and_grids_can_be_read_between_and_beyond_their_cells()
    {
        Assert.Equal([2.5f, 0, 10], [Sample(0.25f), Sample(-0.5f), Sample(1.5f)]);
        Assert.Equal([1, 5, 3, 5], [Five.ElementAtClamped(-3), Five.ElementAtClamped(7), Five.ElementAtWrapped(7), Five.ElementAtWrapped(-1)]);

        float[,] grid = { { 0, 10 }, { 20, 30 } };
        Assert.Equal([15, 30, 20], [grid.SampleBilinearClamped(0.5f, 0.5f), grid.SampleBilinearClamped(1, 1), grid.SampleBilinearClamped(2, -1)]);
        Assert.Equal((-1, false), (grid.TryGetValue(-1, 0, -1), grid.TrySetValue(0, 2, 5)));

        static float Sample(float t) => new[] { 0f, 10 }.Sample(t);
    }

    static int[] Five => [1, 2, 3, 4, 5];

    [Fact]
    public void Vectors_are_taken_apart_and_put_together()
    {
        var v = new Vector3(1, 2, 3);
        Assert.Equal([new(1, 0, 3), new(1, 0, 2), new(3, 2, 1), new(3, 2, 2)], [v.x0z(), v.x0y(), v.zyx(), v.ZYY()]);
        Assert.Equal([5, float.PositiveInfinity, -2], [new Vector3(0, -2, 5).MinValue(over0: true), Vector3.Zero.MinValue(over0: true),
            new Vector3(0, -2, 5).MinValue()]);
        Assert.Equal([new Vector3(1, 0, 2)], new List<Vector3> { new(2, 5, 8) }.Vec3ListScale(new(2, 0, 4), divide: true));
        Assert.Equal([new Vector2(2, 3)], new List<Vector2> { Vector2.One }.Vec2ListScale(new(2, 7, 3), divide: false));
    }

    [Fact]
    public void Ways_start_and_end_as_they_should()
    {
        Assert.Equal([5, 0, 10, 0], [EaseMath.Hermite(0, 10, 0.5f), EaseMath.Hermite(0, 10, 1.5f), EaseMath.Sinerp(0, 10, 1), EaseMath.Coserp(0, 10, 0)]);
        Assert.Equal([0, 3, 6], [EaseMath.Wrapped(3, 0, 4), EaseMath.Wrapped(2, 0, 4), EaseMath.Wrapped(5, 0, 4)]);
        Assert.Equal([2, 3, 1, 1], [MathUtility.IntDivisionRoundUp(240, 120), MathUtility.IntDivisionRoundUp(241, 120), MathUtility.IntDivisionRoundUp(1, 30),
            MathUtility.IntDivisionRoundUp(0, 30)]);
    }

    [Fact]
    public void A_choice_falls_as_often_as_its_odds_say()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            int[] chosen = new int[3];
            for (int i = 0; i < 10000; i++) chosen[RandomUtility.GetRandomChoiceIndex([0.2f, 0.5f, 0.3f])]++;
            Assert.InRange(chosen[0], 1800, 2200);
            Assert.InRange(chosen[1], 4800, 5200);

            float[] sevenths = [.. Enumerable.Repeat(1 / 7f - 5e-6f, 7)];
            for (int i = 0; i < 100000; i++) Assert.InRange(RandomUtility.GetRandomChoiceIndex(sevenths), 0, 6);
        });
        game.Expect("YOUR ODDS DON'T EQUATE TO 100%");
        Assert.Equal(-1, game.Do(() => RandomUtility.GetRandomChoiceIndex([])));
    }

    [Theory]
    [InlineData("MaxHealth", "Max Health"), InlineData("maxHealth", "max Health"), InlineData("XPBonus", "X P Bonus"), InlineData("plain", "plain")]
    public void Names_from_code_become_words(string name, string words) => Assert.Equal(words, name.ToSentence());

    [Theory]
    [InlineData("Player1234", "Player"), InlineData("Player+123", "Player"), InlineData("1234", "1234"), InlineData("Sam_12ab", "Sam_12ab")]
    public void Names_are_shown_without_their_digits(string name, string shown) => Assert.Equal(shown, name.DisplayName());

    [Fact]
    public void The_digits_of_a_mask_read_back_as_they_were_set()
    {
        var mask = new IntMask(123);
        mask[0] = 2;
        Assert.Equal((2000000123, 3), (mask.Mask, mask[9]));
        Assert.Contains("value greater then 9", Assert.Throws<ArgumentException>(() => mask[3] = 10).Message);
    }

    [Fact]
    public void Dates_in_plain_numbers_are_never_wrong()
    {
        var date = new DateTime(2020, 2, 1, 10, 5, 9);
        var record = SerializableDateTime.CreateSerializableDateTime(date);
        Assert.Equal("1/2/2020 at 10:5:9", record.ToString());
        Assert.Equal(date, SerializableDateTime.SerializableToDateTime(record));
        Assert.Equal(DateTime.MinValue, SerializableDateTime.SerializableToDateTime(new() { year = 2020, month = 2, day = 31 }));
        Assert.Equal(DateTime.MinValue, SerializableDateTime.SerializableToDateTime(null));
    }

    [Fact]
    public void Where_ground_is_painted_with_nothing_it_gets_the_first_layer()
    {
        var ground = new TerrainData { Weights = new float[1, 2, 2] };
        ground.Weights[0, 0, 0] = ground.Weights[0, 0, 1] = 0.25f;
        ground.NormalizeAlphaMaps();
        Assert.Equal([0.5f, 0.5f, 1, 0], ground.Weights.Cast<float>());
    }
}
