namespace Tarnmere.Playtest.Checks;

/// <summary>Notes every free gift that is paid in a playthrough, and fails when one is paid twice on one date.</summary>
/// <remarks>It trusts none of the game's "taken" marks: a payment is a frame in which the player's holdings grow under the gift's window.</remarks>
sealed class GiftLedger(Report report)
{
    const string SignIn = "sign-in", FreeOffer = "free offer";

    readonly HashSet<(string Gift, DateTime Date)> _paid = [];
    readonly HashSet<int> _openPacks = [];
    (WindowType? Window, int Holdings, int Energy, int Offers) _before;
    int _lastClosedPack;
    bool _hadGrown;
    DateTime _lastNow;

    /// <summary>Until then energy grows by what has come back while the player was away.</summary>
    double _recoversUntil;

    /// <summary>Each gift with the number of times that it was taken.</summary>
    public string Summary => string.Join(", ", _paid.CountBy(static entry => entry.Gift).Select(static gift => $"{gift.Key} x{gift.Value}").Order());

    public void Update()
    {
        if (Time.Now - _lastNow > TimeSpan.FromMinutes(2)) _recoversUntil = Time.RealSinceStart + 1;
        _lastNow = Time.Now;
        var window = UI.CurWnd is { } top && TakesClicks(top) ? top.Type : (WindowType?)null;
        if (window is not (WindowType.DailyGiftWnd or WindowType.GiftPackWnd or WindowType.GemShopWnd))
        {
            _before = default;
            return;
        }
        var holdings = Gold + Gems + Player.GetMergeCards().Count + Player.GetCurrentShowAquariumData()!.prosperity;
        var offers = Player.GetDailyShopInfo(Subjects.Gifts.FreeOffer).HasBoughtTime;
        // A single point of energy has come back by itself.
        var hasEnergy = Energy > _before.Energy + 1 && Time.RealSinceStart > _recoversUntil;
        var hasGrown = window == _before.Window && (holdings > _before.Holdings || hasEnergy);
        NoteClosedPack();
        // A level that the gift completes pays in the next frame.
        var isPaid = hasGrown && !_hadGrown;
        _hadGrown = hasGrown;
        if (isPaid && window == WindowType.DailyGiftWnd) Note(SignIn);
        if (isPaid && window == WindowType.GiftPackWnd) Note($"pack {_lastClosedPack}");
        // In the first second of a day the shop still holds the offer of the day before.
        if (window == _before.Window && offers > _before.Offers) Note(FreeOffer, Player.mShopData.mLastDailyRefreshTime);
        _before = (window, holdings, Energy, offers);
    }

    void NoteClosedPack()
    {
        var open = Player.mAllGiftPackData.AllGiftPackGroup.Values.Select(static group => group.OpenPack?.ID).OfType<int>().ToList();
        if (_before.Window != null) _lastClosedPack = _openPacks.Except(open).FirstOrDefault(_lastClosedPack);
        _openPacks.Clear();
        _openPacks.UnionWith(open);
    }

    void Note(string gift) => Note(gift, Time.Today);

    void Note(string gift, DateTime date)
    {
        if (!_paid.Add((gift, date))) report.Errors.Add($"The {gift} was paid twice on one day.");
    }
}
