namespace WYNMessage;

/// <summary>A node of the scene.</summary>
public sealed class SceneObjectMessageData : MessageData<SceneObjectMessageData>
{
    public Node? obj;

    public void SetData(Node obj) => this.obj = obj;

    protected internal override void Clear() => obj = null;
}
