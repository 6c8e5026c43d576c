namespace PexloGames;

/// <summary>Sends a character's animator parameters, so that its copies play the same animations.</summary>
public class CompressedAnimatorView : Component, IObserved
{
    public List<SynchronizedParameter> m_SynchronizeParameters = [];

    readonly List<bool> bits = [], heardBefore = [];
    byte[] buffer = [];
    NetView view = null!;

    protected Animator Animator { get; private set; } = null!;

    public ReadOnlySpan<byte> WriteState()
    {
        bits.Clear();
        foreach (var parameter in m_SynchronizeParameters)
            switch (parameter.type)
            {
                case ParameterKind.Float:
                    var (min, max) = (parameter.expectedRange.X, parameter.expectedRange.Y);
                    bits.Append(CompressionExtentions.Quantize(Animator.GetFloat(parameter.paramName), min, max, parameter.bitAccuracy), parameter.bitAccuracy);
                    break;
                case ParameterKind.Int:
                    bits.Append(Animator.GetInt(parameter.paramName), parameter.minValue, parameter.bitAccuracy);
                    break;
                case ParameterKind.Bool:
                    bits.Add(Animator.GetBool(parameter.paramName));
                    break;
                default:
                    Debug.LogError("Triggers are not setup and will not work", this);
                    break;
            }
        if (buffer.Length * 8 < bits.Count) buffer = new byte[(bits.Count + 7) / 8];
        return bits.Pack(buffer);
    }

    public void ReadState(ReadOnlySpan<byte> state, double sentAt)
    {
        bits.Unpack(state);
        int length = 0;
        foreach (var parameter in m_SynchronizeParameters) length += parameter.BitLength;
        if (!bits.EndsAt(length)) return;

        int at = 0;
        foreach (var parameter in m_SynchronizeParameters)
        {
            uint code = bits.Read(at, parameter.BitLength);
            bool isNews = heardBefore.Count == 0 || heardBefore.Read(at, parameter.BitLength) != code;
            at += parameter.BitLength;
            if (parameter.isOfBlow && !(isNews && NetworkRoomInfo.IsStoryRoom)) continue;

            switch (parameter.type)
            {
                case ParameterKind.Float:
                    SetFloat(parameter.paramName, CompressionExtentions.UnQuantize(code, parameter.expectedRange.X, parameter.expectedRange.Y,
                        parameter.bitAccuracy));
                    break;
                case ParameterKind.Int:
                    Animator.SetInt(parameter.paramName, parameter.minValue + (int)code);
                    break;
                case ParameterKind.Bool:
                    Animator.SetBool(parameter.paramName, code == 1);
                    break;
                default:
                    Debug.LogError("Triggers are not setup and will not work", this);
                    break;
            }
        }
        heardBefore.Clear();
        heardBefore.AddRange(bits);
    }

    public virtual void SetFloat(string name, float num) => Animator.SetFloat(name, num);

    protected override void OnCreated()
    {
        Animator = Object.Get<Animator>()!;
        view = Object.Get<NetView>()!;
    }

    /// <summary>Copies follow the positions they receive and not the motion in their clips.</summary>
    protected override void Tick()
    {
        if (!Animator.movesByClips || view.IsMine || !Net.IsConnected) return;

        Animator.movesByClips = false;
    }
}
