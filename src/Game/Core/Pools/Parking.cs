namespace Tarnmere.Game.Core.Pools;

/// <summary>Where pooled nodes wait: inactive, below a node that outlives every scene.</summary>
static class Parking
{
    public static Node Find(string name) => Host.Current.Root.Find(name) ?? new Node(name, Host.Current.Root) { Active = false };

    public static void Put(Node node, Node place)
    {
        node.Active = false;
        node.SetParent(place, keepPlace: false);
        node.Position = Vector2.Zero;
    }
}
