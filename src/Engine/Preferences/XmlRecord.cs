using System.Globalization;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// A flat record as XML text: the type's name around one element for each public field, in their order. Empty texts are left out,
/// and what is missing when it is read keeps its first value.
/// </summary>
public static class XmlRecord
{
    public static string Write(object record) => new XElement(record.GetType().Name,
        FieldsOf(record.GetType())
            .Select(field => (field.Name, Value: field.GetValue(record)))
            .Where(entry => entry.Value is not null)
            .Select(entry => new XElement(entry.Name, ToText(entry.Value!)))).ToString();

    /// <summary>False if the text is no such record, or holds a value that its field cannot take.</summary>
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
