using System.Net;
using Rooms;

// What one stranger can do from inside, or by only standing there.
static partial class SiegeBench
{
    /// <summary>Enters the room of the real game and leaves it again. When he may not ask any more, he comes back as somebody else.</summary>
    sealed class Comer(int port) : IAttacker
    {
        Visitor? now;

        public void Update()
        {
            now ??= new Visitor(port);
            for (int i = 0; i < 5; i++) now.Client.Update();
            if (!now.IsDone) return;

            now.Dispose();
            now = null;
        }

        public void Dispose() => now?.Dispose();

        sealed class Visitor(int port) : Newcomer(port, elsewhere), IRoomEvents
        {
            public bool IsDone { get; private set; }

            public void ConnectedToMaster()
            {
                Client.JoinsLobby = false;
                Client.JoinRandomRoom(scene, 12);
                Client.SendNow();
            }

            public void RoomLeft() => ConnectedToMaster();
            public override void RandomJoinFailed(short code, string reason) => IsDone = true;

            public override void RoomJoined()
            {
                Client.LeaveRoom();
                Client.SendNow();
            }
        }
    }

    /// <summary>Says nothing until he may say much, and then all of it to everybody in the room, in the same moment as the others.</summary>
    sealed class Shouter : Newcomer, IAttacker
    {
        const double secondsSaved = 5;
        const int shouts = 40;

        readonly byte[] words = new byte[12_000];
        double next = NextTurn;

        public Shouter(int port) : base(port, elsewhere) => Client.Calls.Accept("Shout", From.Anyone, typeof(byte[]));

        static double NextTurn => Math.Floor(RoomsBench.Now / secondsSaved + 1) * secondsSaved;

        public void Update()
        {
            Client.Update();
            if (!Client.InRoom || RoomsBench.Now < next) return;

            next = NextTurn;
            for (int i = 0; i < shouts; i++) Client.Call(1, "Shout", To.Others, words);
            Client.SendNow();
        }
    }

    /// <summary>Has a line, and goes nowhere. Who is sent away stays away.</summary>
    sealed class Loiterer(int port, int number) : IAttacker
    {
        readonly Visitor visitor = new(port, IPAddress.Parse($"127.0.0.{2 + number / 100}"));

        public void Update() => visitor.Client.Update();
        public void Dispose() => visitor.Dispose();

        sealed class Visitor(int port, IPAddress from) : Newcomer(port, from, hasThreads: false)
        {
            public override void LobbyJoined() { }
            public override void Disconnected() { }
        }
    }
}
