// Types of the rooms library, under the names that the game uses for them.
global using WayOut = Rooms.Departure;
global using From = Rooms.From;
global using JoinFailure = Rooms.JoinFailure;
global using LostCause = Rooms.LostCause;
global using NetListing = Rooms.RoomListing;
global using NetPlayer = Rooms.Player;
global using NetRoom = Rooms.Room;
global using NetRoomOptions = Rooms.RoomOptions;
global using To = Rooms.To;
