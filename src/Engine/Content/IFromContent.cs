using System.Reflection;

namespace Engine;

/// <summary>A type that defines how it is written in content, such as a colour, a font or a curve.</summary>
public interface IFromContent<TSelf>
{
    /// <summary>A description of valid values for messages: <c>a colour such as '#FFCC00'</c>.</summary>
    static abstract string Wanted { get; }

    static abstract bool TryRead(ContentNode node, out TSelf value);
}

/// <summary>Reads a type that is only known at run time.</summary>
abstract class OwnReader
{
    public static OwnReader? For(Type type)
    {
        bool readsItself = type.GetInterfaces().Any(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IFromContent<>)
            && i.GetGenericArguments()[0] == type);
        return readsItself ? (OwnReader)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type))! : null;
    }

    public abstract string Wanted { get; }
    public abstract bool TryRead(ContentNode node, out object? value);

    sealed class Of<T> : OwnReader where T : IFromContent<T>
    {
        public override string Wanted => T.Wanted;

        public override bool TryRead(ContentNode node, out object? value)
        {
            bool isRead = T.TryRead(node, out var read);
            value = read;
            return isRead;
        }
    }
}
