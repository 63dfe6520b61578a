using Tarnmere.Engine.Layouts;

namespace Tarnmere.Engine.Tests.Layouts;

public class TemplateTests : LayoutFixture
{
    sealed class TestPicture : Graphic
    {
        public Sprite? Sprite { get; set; }
        protected internal override void OnDraw(Painter painter) { }
    }

    sealed class TestCell : Component
    {
        public TestPicture mIcon = null!;
    }

    sealed class TestWnd : Component
    {
        public float WindowFitScale = 1;
        public Node mContent = null!;
        public TestPicture mIcon = null!;
        TestPicture mOwn = null!;
        public TestPicture[] mStars = null!;
        public List<TestCell> mCells = null!;
        public Template mRow = null!;
        public TestPicture? target = null;
        public bool WasWholeAtCreation;

        protected override void OnCreate() =>
            WasWholeAtCreation = mContent != null && mStars.Length == 2 && mRow != null && mOwn == mIcon && Node.Parent != null;
    }

    public TemplateTests() => Vocabulary.Current.Add<TestPicture>("picture");

    [Fact]
    public void AWindowIsCreatedWithAllItsFieldsFilled()
    {
        var window = Layout("""
            <node script="TestWnd" WindowFitScale="0.9" target="second" mOwn="mIcon">
              <node name="mContent" size="600 400">
                <picture name="mIcon" color="#FF000080"/>
                <picture name="mStars"/>
                <picture name="mStars" takesPointer="true"><Group opacity="0.5"/></picture>
                <picture name="second"/>
                <node script="TestCell" name="mCells"><picture name="mIcon"/></node>
                <node script="TestCell" name="mCells"><picture name="mIcon"/></node>
                <node template="mRow" script="TestCell"><picture name="mIcon"/></node>
              </node>
            </node>
            """).Create<TestWnd>(Root);

        Assert.Empty(Logged);
        Assert.True(window.WasWholeAtCreation);
        Assert.Equal(0.9f, window.WindowFitScale);
        Assert.Equal(Root.Size, window.Node.Size);
        Assert.Equal(new Color(1, 0, 0, 128 / 255f), window.mIcon.Color);
        Assert.Equal("second", window.target!.Node.Name);
        Assert.Equal(0.5f, window.mStars[1].Node.Get<Group>()!.Opacity);
        // An inner class takes the names of its own fields; the window's icon is the one outside the cells.
        Assert.Equal(2, window.mCells.Count);
        Assert.Same(window.mCells[1].Node, window.mCells[1].mIcon.Node.Parent);
        Assert.Same(window.mContent, window.mIcon.Node.Parent);
        // The row is not in the window, but can be made as often as wanted.
        Assert.Equal(6, window.mContent.ChildCount);
        Assert.Same(window.mContent, window.mRow.Create<TestCell>(window.mContent).mIcon.Node.Parent!.Parent);
    }
}
