using System.Net;
using System.Security.Cryptography;

namespace Rooms;

/// <summary>
/// Proofs that somebody is really at the address from which he knocks, because only there he can hear what his ticket is. The service
/// remembers none of them, so invented addresses cost it nothing.
/// </summary>
sealed class Tickets
{
    public const int Size = 16;

    const int millisecondsValid = 20_000;

    readonly byte[] secret = RandomNumberGenerator.GetBytes(32);

    static long Period => Environment.TickCount64 / millisecondsValid;

    public byte[] For(IPEndPoint place) => For(place, Period);

    public bool IsValid(IPEndPoint place, ReadOnlySpan<byte> ticket) =>
        CryptographicOperations.FixedTimeEquals(ticket, For(place, Period)) || CryptographicOperations.FixedTimeEquals(ticket, For(place, Period - 1));

    byte[] For(IPEndPoint place, long period)
    {
        byte[] what = [.. place.Address.GetAddressBytes(), .. BitConverter.GetBytes(place.Port), .. BitConverter.GetBytes(period)];
        return HMACSHA256.HashData(secret, what)[..Size];
    }
}
