namespace WYNMessage;

/// <summary>A message listener. It may read the payload only during the call, and must test its class: one type may carry several.</summary>
public interface IMessage
{
    void OnReceive(MessageType type, MessageData? data);
}
