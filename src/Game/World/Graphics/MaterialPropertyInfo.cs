namespace PexloGames;

public enum ShaderPropertyType { Color, Vector, Float, Range, TexEnv, Keyword }

/// <summary>One shader property with its value, to be set on a material, on a renderer or globally. Only the field for its type is used.</summary>
[ContentRecord]
public sealed partial class MaterialPropertyInfo
{
    const float half = 0.5f;

    public string name = "";
    public ShaderPropertyType type;
    public float floatValue = 1;
    public Colour colorValue = Colour.White;
    public Vector4 vectorValue = Vector4.One;
    public Texture? textureValue;
    public bool keywordValue;

    public MaterialPropertyInfo() { }
    public MaterialPropertyInfo(string name) => this.name = name;
    public MaterialPropertyInfo(string name, float floatValue) : this(name)
    {
        type = ShaderPropertyType.Float;
        this.floatValue = floatValue;
    }
    public MaterialPropertyInfo(string name, Colour colorValue) : this(name)
    {
        type = ShaderPropertyType.Color;
        this.colorValue = colorValue;
    }
    public MaterialPropertyInfo(string name, Vector4 vectorValue) : this(name)
    {
        type = ShaderPropertyType.Vector;
        this.vectorValue = vectorValue;
    }
    public MaterialPropertyInfo(string name, Texture? textureValue) : this(name)
    {
        type = ShaderPropertyType.TexEnv;
        this.textureValue = textureValue;
    }
    public MaterialPropertyInfo(string name, bool keywordValue) : this(name)
    {
        type = ShaderPropertyType.Keyword;
        this.keywordValue = keywordValue;
    }

    public string Name => name;

    public void ApplyGlobal()
    {
        if (type == ShaderPropertyType.Keyword) ShaderGlobals.SetKeyword(name, keywordValue);
        else Write(ShaderGlobals.Values);
    }

    /// <summary>Blends this value (weight 0) with another one (weight 1) and sets the result globally. Textures and keywords change at 0.5.</summary>
    public void BlendGlobal(MaterialPropertyInfo info, float weight)
    {
        weight = Math.Clamp(weight, 0, 1);
        var nearer = weight <= half ? this : info;
        switch (type)
        {
            case ShaderPropertyType.Color: ShaderGlobals.Set(name, colorValue.Toward(info.colorValue, weight)); break;
            case ShaderPropertyType.Vector: ShaderGlobals.Set(name, Vector4.Lerp(vectorValue, info.vectorValue, weight)); break;
            case ShaderPropertyType.TexEnv: ShaderGlobals.Set(name, nearer.textureValue); break;
            case ShaderPropertyType.Keyword: ShaderGlobals.SetKeyword(name, nearer.keywordValue); break;
            default: ShaderGlobals.Set(name, float.Lerp(floatValue, info.floatValue, weight)); break;
        }
    }

    void Write(ShaderValues to)
    {
        switch (type)
        {
            case ShaderPropertyType.Color: to.Set(name, colorValue); break;
            case ShaderPropertyType.Vector: to.Set(name, vectorValue); break;
            case ShaderPropertyType.TexEnv: to.Set(name, textureValue); break;
            default: to.Set(name, floatValue); break;
        }
    }
}
