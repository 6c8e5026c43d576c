namespace Engine;

/// <summary>A component that creates objects while a template is built, so that content can refer to them.</summary>
interface IMakesObjects
{
    void MakeObjects();
}
