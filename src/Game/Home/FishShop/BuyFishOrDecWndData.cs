namespace Tarnmere.Game.Home.FishShop;

/// <summary>The parameter of <see cref="BuyFishOrDecWnd"/>. At most one of the callbacks runs, once.</summary>
public sealed record BuyFishOrDecWndData(int id, BuyFishOrDecWndType wndType, Action? confirmCallback = null, Action? cancelCallback = null);
