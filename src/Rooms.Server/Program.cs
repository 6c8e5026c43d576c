using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Rooms;
using Rooms.Server;

var settings = new ServiceSettings();
var address = IPAddress.Any;
int port = 5055;
string usage = $"""
    Starts the room service for players in this network. Options, with what they are otherwise:
      --address {address}   of this machine; {address} is all it has
      --port {port}
      --players {settings.MostPlayers}      at most, all together
      --from-one {settings.MostPlayersFromOnePlace}      players at most who come from one address
      --rooms {settings.MostRooms}        at most
      --rooms-from-one {settings.MostRoomsFromOnePlace} rooms at most that one address has for itself
      --places {settings.PlayersPerRoom}         at most in a room; {Wire.MostPlayersInRoom} is the limit
      --keep {settings.SecondsPlacesAreKept}           seconds for which the place of a lost player stays free
    """;

for (int i = 0; i < args.Length; i += 2)
{
    string value = i + 1 < args.Length ? args[i + 1] : "";
    bool isNumber = int.TryParse(value, out int number) && number > 0;
    switch (args[i])
    {
        case "--address" when IPAddress.TryParse(value, out var given): address = given; break;
        case "--port" when isNumber && number <= ushort.MaxValue: port = number; break;
        case "--players" when isNumber: settings = settings with { MostPlayers = number }; break;
        case "--from-one" when isNumber: settings = settings with { MostPlayersFromOnePlace = number }; break;
        case "--rooms" when isNumber: settings = settings with { MostRooms = number }; break;
        case "--rooms-from-one" when isNumber: settings = settings with { MostRoomsFromOnePlace = number }; break;
        case "--places" when isNumber && number <= Wire.MostPlayersInRoom: settings = settings with { PlayersPerRoom = number }; break;
        case "--keep" when isNumber: settings = settings with { SecondsPlacesAreKept = number }; break;
        case "--help":
            Console.WriteLine(usage);
            return 0;
        default:
            Console.Error.WriteLine(usage);
            return 2;
    }
}

using var stop = new CancellationTokenSource();
using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var onTermination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

try
{
    var door = new UdpDoor(address, port);
    using var service = new RoomService(settings, door, Now, Console.WriteLine, isInStep: false);
    Console.WriteLine($"The room service is open at {string.Join(", ", Addresses().Select(one => $"{one}:{port}"))}");

    using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(10));
    while (await timer.WaitForNextTickAsync(stop.Token)) service.Update();
}
catch (OperationCanceledException)
{
    Console.WriteLine("The room service is closed");
}
catch (IOException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
return 0;

// Goes on while the service is started anew, so that an interrupted match still ends at its time.
static double Now() => Stopwatch.GetElapsedTime(0).TotalSeconds;

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.Cancel();
}

IEnumerable<IPAddress> Addresses() => !address.Equals(IPAddress.Any) ? [address] : NetworkInterface.GetAllNetworkInterfaces()
    .Where(net => net.OperationalStatus == OperationalStatus.Up)
    .SelectMany(net => net.GetIPProperties().UnicastAddresses)
    .Select(one => one.Address)
    .Where(one => one.AddressFamily == AddressFamily.InterNetwork);
