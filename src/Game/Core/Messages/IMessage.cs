namespace WYNMessage;

/// <summary>Hears messages. It reads the payload only while it is called, and tests its class: one kind may carry several.</summary>
public interface IMessage
{
    void OnReceive(MessageType type, MessageData? data);
}
