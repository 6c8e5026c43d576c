using System.Text;

namespace Rooms.Server;

/// <summary>Leaves out what cannot be written, for example because the disk is full: players play on.</summary>
public sealed class PatientWriter(TextWriter to) : TextWriter
{
    public override Encoding Encoding => to.Encoding;

    public override void Write(char letter) => Write($"{letter}");
    public override void WriteLine(string? line) => Write(line + NewLine);

    public override void Write(string? text)
    {
        try
        {
            to.Write(text);
        }
        catch (IOException) { }
    }
}
