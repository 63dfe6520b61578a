namespace Tarnmere.Game.Board.Sections;

/// <summary>The green ground behind an item that an order wants, itself or as an ingredient.</summary>
public sealed class BgSection : UISection
{
    public override string Path => "BgSection";
    public override bool HideInMoving => true;

    public override void AddListener()
    {
        base.AddListener();
        mTf?.MoveToFirst();
    }

    public override void Show()
    {
        mTf?.MoveToFirst();
        base.Show();
    }
}
