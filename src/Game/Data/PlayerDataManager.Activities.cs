using System.Diagnostics.CodeAnalysis;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <inheritdoc cref="ActivityGroupData.TryGetActivityData{T}"/>
    public bool TryGetActivityData<T>(ActivityType type, [NotNullWhen(true)] out T? activity) where T : class =>
        mActivityGroupData.TryGetActivityData(type, out activity);
}
