/*
 * Writes and reads loosely typed values, argument lists and property tables, and checks the limits
 * that tables have to keep. Writing picks a type byte from the runtime type of a value, and
 * reading switches on that byte, so the two switches over Type must stay mirror images in order
 * and width. The limits on size are checked by actually writing the table into a temporary
 * MessageWriter. Readers do not throw on bad data here: they call Refuse on the reader, which
 * callers have to take into account before they use a result.
 */
namespace Rooms;

/// <summary>The values that properties and remote calls can contain. Each is preceded by a byte for its type.</summary>
static class Values
{
    /// <summary>
    /// The position of a member is the number that is sent, so inserting or reordering members
    /// changes the format for both ends.
    /// </summary>
    enum Type : byte { None, Bool, Byte, Int, Double, Text, Bytes, Ints, Vector, Rotation }

    public const int MostArguments = 16;
    public const int MostProperties = 64;
    public const int LongestKey = 64;

    /// <summary>Converts enum values to numbers, because they are sent as such.</summary>
    public static object? Plain(object? value) =>
        value is Enum ? Convert.ChangeType(value, Enum.GetUnderlyingType(value.GetType())) : value;

    public static Dictionary<string, object?> Plain(IReadOnlyDictionary<string, object?> table) =>
        table.ToDictionary(entry => entry.Key, entry => Plain(entry.Value));

    /// <summary>Applies changes to values. Returns null if the result exceeds the limit for a player or room.</summary>
    public static Dictionary<string, object?>? Merge(IReadOnlyDictionary<string, object?> values, IReadOnlyDictionary<string, object?> changes)
    {
        // Works on a copy, so the given values stay as they were even when the result is refused.
        // A null removes its key: { a: 1, b: 2 } changed by { a: null, c: 3 } becomes { b: 2, c: 3
        // }.
        var merged = new Dictionary<string, object?>(values);
        foreach (var (key, value) in changes)
            if (value is null) merged.Remove(key);
            else merged[key] = value;
        return Fit(merged) ? merged : null;
    }

    /// <summary>
    /// The cheap checks come first, so a table with too many entries or too long a key is not
    /// written just to be measured. A value of a type that cannot be sent makes the measuring
    /// throw.
    /// </summary>
    public static bool Fit(IReadOnlyDictionary<string, object?> table, int mostBytes = Wire.LargestTable) =>
        table.Count <= MostProperties && table.Keys.All(key => key.Length <= LongestKey) && SizeOf(table) <= mostBytes;

    /// <summary>
    /// True if somebody else may turn a player's values into these. The player takes them along into other rooms, and needs half of the space himself.
    /// </summary>
    public static bool LeaveSpace(IReadOnlyDictionary<string, object?> before, IReadOnlyDictionary<string, object?> after) =>
        after.Count <= Math.Max(before.Count, MostProperties / 2) && SizeOf(after) <= Math.Max(SizeOf(before), Wire.LargestTable / 2);

    /// <summary>
    /// Includes the two header bytes and the count, so an empty table has size 3.
    /// </summary>
    static int SizeOf(IReadOnlyDictionary<string, object?> table) => new MessageWriter().Begin(0).Table(table).Message.Length;

    /// <summary>True if the value contains no infinite numbers.</summary>
    public static bool IsFinite(object? value) => value switch
    {
        double d => double.IsFinite(d),
        Vector3 v => float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z),
        Quaternion q => float.IsFinite(q.X) && float.IsFinite(q.Y) && float.IsFinite(q.Z) && float.IsFinite(q.W),
        _ => true,
    };

    /// <summary>
    /// Only these exact types match. A float, a long or an enum throws, which is why enums have to
    /// go through Plain first.
    /// </summary>
    public static MessageWriter Value(this MessageWriter writer, object? value) => value switch
    {
        null => writer.Byte((byte)Type.None),
        bool b => writer.Byte((byte)Type.Bool).Bool(b),
        byte b => writer.Byte((byte)Type.Byte).Byte(b),
        int i => writer.Byte((byte)Type.Int).Int(i),
        double d => writer.Byte((byte)Type.Double).Double(d),
        string s => writer.Byte((byte)Type.Text).Text(s),
        byte[] data => writer.Byte((byte)Type.Bytes).Bytes(data),
        int[] numbers => writer.Byte((byte)Type.Ints).Ints(numbers),
        Vector3 v => writer.Byte((byte)Type.Vector).Float(v.X).Float(v.Y).Float(v.Z),
        Quaternion q => writer.Byte((byte)Type.Rotation).Float(q.X).Float(q.Y).Float(q.Z).Float(q.W),
        _ => throw new ArgumentException($"{value.GetType().Name} cannot be sent to other players"),
    };

    /// <summary>
    /// Null is returned for None and for an unknown type alike; only the second also refuses the
    /// message.
    /// </summary>
    public static object? Value(this ref MessageReader reader)
    {
        switch ((Type)reader.Byte())
        {
            case Type.None: return null;
            case Type.Bool: return reader.Bool();
            case Type.Byte: return reader.Byte();
            case Type.Int: return reader.Int();
            case Type.Double: return reader.Double();
            case Type.Text: return reader.Text();
            case Type.Bytes: return reader.Bytes().ToArray();
            case Type.Ints: return Ints(ref reader);
            // Arguments are evaluated from left to right, so the components are read in the order
            // in which they were written.
            case Type.Vector: return new Vector3(reader.Float(), reader.Float(), reader.Float());
            case Type.Rotation: return new Quaternion(reader.Float(), reader.Float(), reader.Float(), reader.Float());
            default:
                reader.Refuse();
                return null;
        }
    }

    public static MessageWriter Arguments(this MessageWriter writer, object[] arguments)
    {
        writer.Byte((byte)arguments.Length);
        foreach (object argument in arguments) writer.Value(argument);
        return writer;
    }

    public static object[] Arguments(this ref MessageReader reader)
    {
        var arguments = new object[reader.Count(MostArguments)];
        for (int i = 0; i < arguments.Length; i++)
        {
            // A null counts as damage here, although Value can carry one, because the array
            // promises elements that are not null.
            if (reader.Value() is { } value) arguments[i] = value;
            else reader.Refuse();
        }
        return arguments;
    }

    public static MessageWriter Table(this MessageWriter writer, IReadOnlyDictionary<string, object?> table)
    {
        writer.Byte((byte)table.Count);
        foreach (var (key, value) in table) writer.Text(key).Value(value);
        return writer;
    }

    public static Dictionary<string, object?> Table(this ref MessageReader reader)
    {
        int count = reader.Count(MostProperties);
        var table = new Dictionary<string, object?>(count);
        // Stops at the first damage instead of going on to the announced count. The key is read
        // before the value, and a repeated key keeps its last value.
        for (int i = 0; i < count && !reader.IsDamaged; i++) table[reader.Text(LongestKey)] = reader.Value();
        return table;
    }

    static MessageWriter Ints(this MessageWriter writer, int[] numbers)
    {
        writer.Int(numbers.Length);
        foreach (int number in numbers) writer.Int(number);
        return writer;
    }

    static int[] Ints(ref MessageReader reader)
    {
        int count = reader.Int();
        // The count is checked before it is multiplied, so the product is at most 16384 * 4 and
        // cannot overflow. The array below is sized by the data that was really taken, not by the
        // announced count.
        var data = count < 0 || count > Wire.LargestFromPlayer ? reader.Take(-1) : reader.Take(count * sizeof(int));
        var numbers = new int[data.Length / sizeof(int)];
        for (int i = 0; i < numbers.Length; i++) numbers[i] = BitConverter.ToInt32(data[(i * sizeof(int))..]);
        return numbers;
    }
}
