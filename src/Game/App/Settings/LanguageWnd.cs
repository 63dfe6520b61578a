using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.App.Settings;

/// <summary>The language panel inside the settings window.</summary>
public sealed class LanguageWnd : Component
{
    Button mCloseBtn = null!;
    Node mLanguageRoot = null!;

    /// <summary>Marks the current language.</summary>
    Image mCheckImg = null!;

    List<LanguageItem>? languageItems;
    Action? mOnClickClose;

    protected override void OnCreate() => Own(mCloseBtn.Clicked.Listen(() => mOnClickClose?.Invoke()));

    public void Init(Action onClickClose)
    {
        mOnClickClose = onClickClose;
        languageItems = ListPool<LanguageItem>.Inst.Get();
        for (var i = 0; i < mLanguageRoot.ChildCount; i++)
        {
            if (mLanguageRoot[i].Get<LanguageItem>() is not { } item) continue;
            item.SetCallBack(OnClickLanguageItem);
            languageItems.Add(item);
            if (item.language == PlayerDataManager.Inst.GetLanguage()) Check(item);
        }
    }

    /// <summary>Releases its list.</summary>
    public void Recycle()
    {
        if (languageItems != null) ListPool<LanguageItem>.Inst.Release(languageItems);
        languageItems = null;
    }

    void OnClickLanguageItem(LanguageItem item)
    {
        PlayerDataManager.Inst.SetLanguage(item.language);
        Check(item);
    }

    void Check(LanguageItem item) => mCheckImg.Node.SetParent(item.mCheckBox, keepPlace: false);
}
