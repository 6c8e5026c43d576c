namespace PexloGames.Tests;

public class KeeperTests
{
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3, RoomType.TeamPvP)]
    public void Whatever_the_player_does_each_dinosaur_has_one_home_and_one_body_and_all_see_it_as_it_is(int seed, RoomType? matchWithFriend = null)
    {
        using var keeper = new RandomKeeper(seed, matchWithFriend);
        try
        {
            for (int deed = 0; deed < 40; deed++) keeper.Act();
            keeper.StartAgain();
        }
        catch (Exception e)
        {
            throw new InvalidOperationException("After this:\n" + string.Join("\n", keeper.Deeds.TakeLast(30)), e);
        }
    }
}
