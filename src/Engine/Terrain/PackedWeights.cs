namespace Engine;

/// <summary>The weights of a terrain as they lie in its file: one byte each, layer after layer.</summary>
sealed record PackedWeights(byte[] Bytes, int Rows, int Columns, int Layers)
{
    public float this[int row, int column, int layer] => Bytes[(layer * Rows + row) * Columns + column] / (float)byte.MaxValue;

    public float[,,] Unpack()
    {
        var weights = new float[Rows, Columns, Layers];
        var all = TerrainFile.All(weights);
        for (int point = 0, to = 0; point < Rows * Columns; point++) // in memory order, which is much faster
            for (int from = point; from < Bytes.Length; from += Rows * Columns) all[to++] = Bytes[from] / (float)byte.MaxValue;
        return weights;
    }
}
