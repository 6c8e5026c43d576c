using System.Globalization;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Reads and writes a flat record as XML: an element with the type's name around one element for each public field. Empty texts are left
/// out, and fields that are missing keep their default.
/// </summary>
public static class XmlRecord
{
    public static string Write(object record) => new XElement(record.GetType().Name,
        FieldsOf(record.GetType())
            .Select(field => (field.Name, Value: field.GetValue(record)))
            .Where(entry => entry.Value is not null)
            .Select(entry => new XElement(entry.Name, ToText(entry.Value!)))).ToString();

    /// <summary>Returns false if the text is not a record of this type, or if a value does not fit its field.</summary>
    public static bool TryRead<T>(string text, out T record) where T : new()
    {
        record = new T();
        try
        {
            var root = XElement.Parse(text);
            if (root.Name.LocalName != typeof(T).Name) return false;

            object boxed = record;
            foreach (var field in FieldsOf(typeof(T)))
                if (root.Element(field.Name)?.Value is { } value) field.SetValue(boxed, FromText(value, field.FieldType));
            record = (T)boxed;
            return true;
        }
        catch (Exception e) when (e is XmlException or FormatException or OverflowException or ArgumentException)
        {
            record = new T();
            return false;
        }
    }

    static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public);

    static string ToText(object value) => value is bool yes ? XmlConvert.ToString(yes) : Convert.ToString(value, CultureInfo.InvariantCulture)!;

    static object FromText(string text, Type type) => type.IsEnum ? Enum.Parse(type, text)
        : type == typeof(bool) ? XmlConvert.ToBoolean(text)
        : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
}
