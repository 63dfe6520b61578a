using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The health of the boss, in whole percent.</summary>
public sealed class MinerBossHpSlider : Component
{
    Image mBossHp = null!;
    Label mBossHpText = null!;

    public void SetHpProgress(float maxHp, float hp)
    {
        var percent = maxHp > 0 ? (int)(hp / maxHp * 100) : 0;
        mBossHp.Fill = percent / 100f;
        mBossHpText.Text = $"{percent}%";
    }
}
