namespace WYNMessage;

/// <summary>A place or a distance.</summary>
public sealed class Vector2MessageData : MessageData<Vector2MessageData>
{
    public Vector2 v2;

    public void SetData(Vector2 v2) => this.v2 = v2;
}
