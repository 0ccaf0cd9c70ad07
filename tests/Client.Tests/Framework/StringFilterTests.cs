namespace Kazro.Client.Tests.Framework;

public class StringFilterTests
{
    [Theory]
    [InlineData("ab ac", "abc", "***")]              // the second rest goes on from the first match's end
    [InlineData("ab", "a b", "***")]
    [InlineData("ab", "x a.b!", "x ***!")]
    [InlineData("ab", "Ab", "**")]                   // only the first letter is matched in any case
    [InlineData("ab", "aB", "aB")]
    [InlineData("ab", "a  ", "a  ")]
    [InlineData("ab", "ＡB ａb", "ＡB **")]
    [InlineData("x", "xaxbX", "*a*b*")]
    [InlineData("ばか", "ばか", "**")]                 // kana count only when they are the whole text
    [InlineData("ばか", "ばかだ", "ばかだ")]
    [InlineData("emo", "[emo12] emo", "[emo12] ***")]
    [InlineData("ab", "a\U0001F600b　c", "** c")]
    [InlineData("笨蛋", "你是笨-蛋吗", "你是***吗")]
    [InlineData("ab", "", "")]
    public void Masks_forbidden_words(string words, string text, string expected)
    {
        StringFilter filter = new();
        filter.SetBlackWords([.. words.Split(' '), "", null]);
        Assert.Equal(expected, filter.Filter(text, '*', @"(\[emo[0-9]*\])+"));
    }

    [Fact]
    public void Finds_blanks_of_every_kind()
    {
        Assert.True(StringFilter.CheckBlankChar("a b"));
        Assert.True(StringFilter.CheckBlankChar("a　"));
        Assert.False(StringFilter.CheckBlankChar("abc123"));
    }
}
