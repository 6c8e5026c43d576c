using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The plants of one picture on the graphics card. Several buffers take turns, because the card may still be reading the last one.</summary>
sealed unsafe class InstanceBuffer : IDisposable
{
    const int turns = 3;

    readonly uint[] buffers = new uint[turns];
    readonly int[] rooms = new int[turns];
    int turn;

    public uint Id => buffers[turn];

    public void Fill(ReadOnlySpan<PlantInstance> plants)
    {
        turn = (turn + 1) % turns;
        if (plants.Length > rooms[turn])
        {
            if (rooms[turn] > 0) Rlgl.UnloadVertexBuffer(buffers[turn]);
            rooms[turn] = Math.Max(4096, plants.Length * 3 / 2);
            buffers[turn] = Rlgl.LoadVertexBuffer(null, rooms[turn] * sizeof(PlantInstance), true);
        }
        fixed (PlantInstance* first = plants) Rlgl.UpdateVertexBuffer(buffers[turn], first, plants.Length * sizeof(PlantInstance), 0);
    }

    public void Dispose()
    {
        for (int i = 0; i < turns; i++)
            if (rooms[i] > 0) Rlgl.UnloadVertexBuffer(buffers[i]);
    }
}
