namespace Engine;

/// <summary>A component that makes objects of its own while a template is built, so that content can refer to them.</summary>
interface IMakesObjects
{
    void MakeObjects();
}
