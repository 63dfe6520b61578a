using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Orders;

/// <summary>The line of customers in the merge scene.</summary>
public sealed partial class CustomerHandler : SingleMono<CustomerHandler>
{
    /// <summary>
    /// All that the customers wait for, one row for each order. Nobody comes yet, so nobody waits. The list comes from the
    /// pool, and the caller gives it back.
    /// </summary>
    public List<NormalItemTableData> GetAllOrders() => ListPool<NormalItemTableData>.Inst.Get();
}
