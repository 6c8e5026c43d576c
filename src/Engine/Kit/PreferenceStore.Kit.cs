namespace Engine;

public partial class PreferenceStore
{
    /// <summary>The stored values, or if there are none, this number of default values.</summary>
    public bool[] GetBools(string key, bool otherwise = false, int count = 0) => GetArray(key, otherwise, count);

    public void SetBools(string key, bool[] value) => Set(key, value.Clone());
}
