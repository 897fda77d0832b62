using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Game.Tests.Core.Texts;

public class CountingSymbolsTests
{
    [Theory]
    [InlineData("Gain <b>25</b> gold<sprite name=Gold>", "13", "<b>25</b>;<sprite name=Gold>")]
    [InlineData("<sprite name=Gold> or <sprite name=Chips>", "6", "<sprite name=Gold>;<sprite name=Chips>")]
    [InlineData("No tags", "7", "")]
    public void Tags_are_not_counted_and_a_sprite_is_one_symbol(string text, string length, string tags)
    {
        using var host = new HeadlessHost();
        var label = new SceneObject("Price", new SceneObject("Shop")).Add(new Label { Text = text, Enabled = false });

        var info = new CountingSymbolsTextInfo(new CountingSymbolsText((Label)label));

        Assert.Equal(["", "Shop->Price", length, text], info.RowData);
        Assert.Equal(tags, info.GetJoinRichText());
    }
}
