/*
 * Turns the command line into settings, opens a UDP door and drives the room service from a timer
 * until the process is told to stop. Options are read before anything is opened, so a bad one ends
 * the program with code 2 and no port taken. After that the main loop and the signal handlers
 * share only `stop`: a signal cancels it, the wait for the next tick throws, and the service is
 * disposed on the way out. An `IOException` ends the program with code 1, a normal stop with 0.
 */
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
// Filled in before the options are read, so `--port 7000 --help` still shows the usual port, 5055.
string usage = $"""
    Starts a server where players on the same network meet. Options, with their usual values:
      --address {address}   an address of this machine; {address} stands for all of them
      --port {port}
      --players {settings.MostPlayers}      most players in all
      --from-one {settings.MostPlayersFromOnePlace}      most players from one address
      --rooms {settings.MostRooms}        most rooms
      --rooms-from-one {settings.MostRoomsFromOnePlace} most rooms that one address has to itself
      --places {settings.PlayersPerRoom}         most players in a room, up to {Wire.MostPlayersInRoom}
      --keep {settings.SecondsPlacesAreKept}           seconds for which a lost player's place is kept
    """;

// Options come in pairs, hence the step of two. A last name without a value gets "", which no
// number parses from.
for (int i = 0; i < args.Length; i += 2)
{
    string value = i + 1 < args.Length ? args[i + 1] : "";
    // Zero and negative numbers count as no number: `--keep 0` matches no case with a guard and
    // ends in `default`, as does `--port 70000`, which is above 65535.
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
            Console.Error.WriteLine($"This can't be used: {args[i]} {value}\n\n{usage}");
            return 2;
    }
}

Console.SetOut(new PatientWriter(Console.Out));
using var stop = new CancellationTokenSource();
using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var onTermination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

try
{
    var door = new UdpDoor(address, port);
    // Out of step, desks run on the thread pool, so `Now` and `Console.WriteLine` are called from
    // several threads.
    using var service = new RoomService(settings, door, Now, Console.WriteLine, isInStep: false);
    Console.WriteLine($"The server is running at {string.Join(", ", Addresses().Select(one => $"{one}:{port}"))}");

    // Updates never overlap, as the next tick is awaited only after `Update` returns; ticks missed
    // meanwhile count as one.
    using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(10));
    while (await timer.WaitForNextTickAsync(stop.Token)) service.Update();
}
catch (OperationCanceledException)
{
    // `service` was declared inside the `try`, so it is already disposed here.
    Console.WriteLine("The server has closed");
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
    // Without this the runtime would go on to end the process by itself, perhaps before the
    // service is disposed.
    signal.Cancel = true;
    stop.Cancel();
}

// The one that leads friends here comes first, and the one that leads each to his own machine only if there is no other.
IEnumerable<IPAddress> Addresses()
{
    if (!address.Equals(IPAddress.Any)) return [address];

    // Descending order puts `true` first, so interfaces with a gateway lead.
    IPAddress[] all =
    [
        .. NetworkInterface.GetAllNetworkInterfaces()
            .Where(static net => net.OperationalStatus == OperationalStatus.Up)
            .Select(static net => net.GetIPProperties())
            .OrderByDescending(static net => net.GatewayAddresses.Count > 0)
            .SelectMany(static net => net.UnicastAddresses)
            .Select(static one => one.Address)
            .Where(static one => one.AddressFamily == AddressFamily.InterNetwork),
    ];
    return all.Any(static one => !IPAddress.IsLoopback(one)) ? all.Where(static one => !IPAddress.IsLoopback(one)) : all;
}
