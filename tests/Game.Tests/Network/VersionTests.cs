using System.Security.Cryptography;
using System.Text;

namespace PexloGames.Tests;

public sealed class VersionTests
{
    /// <summary>
    /// Games that understand each other differently must not meet. If this fails, what they tell each other has changed: raise <see
    /// cref="Rooms.RoomClient.Version"/>, and write both here. Raise it too if the parts of a streamed state change, or the way
    /// in.
    /// </summary>
    [Fact]
    public void The_version_changes_with_the_messages()
    {
        IEnumerable<string> calls = RemoteMethods.In[typeof(GameStart).Assembly]
            .Select(static method => $"{method.Name}({string.Join(",", method.Types.Select(static type => type.Name))})");
        var kinds = typeof(Rooms.RoomClient).Assembly.GetType("Rooms.MessageKind")!;
        string all = string.Join("\n", calls.Concat(Enum.GetNames(kinds)).Distinct().Order(StringComparer.Ordinal));
        Assert.Equal((7, "4D48EA0A"), (Rooms.RoomClient.Version, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(all)))[..8]));
    }

    [Theory]
    [InlineData(LostCause.GameIsOld, "To meet others, you need the new version of the game")]
    [InlineData(LostCause.ServiceIsOld, "You can't meet others yet: their server needs an update")]
    public void Who_cannot_meet_others_learns_what_is_old(LostCause cause, string news)
    {
        using var service = new ServiceHost();
        using var game = GameHost.InBase(service);
        game.Do(() =>
        {
            Net.Session.FailedToConnect(cause);
            Net.Session.FailedToConnect(cause);
        });
        game.Run(1);
        Assert.Contains(news, game.Do(() => Objects.All<Label>().Select(static label => label.text).ToArray()));
        Assert.True(game.Do(() => Net.OfflineMode));
    }
}
