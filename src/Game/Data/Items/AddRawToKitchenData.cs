using Tarnmere.Game.Data.Items;

namespace WYNMessage;

/// <summary>An ingredient with the maker that got it.</summary>
public sealed class AddRawToKitchenData : MessageData<AddRawToKitchenData>
{
    public int mNewRawId;
    public MergeMakerData? mMergeMakerData;

    public void SetData(int mNewRawId, MergeMakerData mMergeMakerData) =>
        (this.mNewRawId, this.mMergeMakerData) = (mNewRawId, mMergeMakerData);
}
