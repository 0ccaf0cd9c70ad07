using System.Net;
using System.Text.RegularExpressions;

namespace Kazro.Client.Ui;

/// <summary>
/// Shows pages of text: those that come with the content ("page:terms"), and what a server sends as HTML, of which headings,
/// paragraphs, lists and links are kept. For an address in the web it offers the browser.
/// </summary>
public sealed partial class PageView : Component
{
    const string OwnPage = "page:", HeadingMark = "# ", LinkMark = "→ ";
    const float Gap = 20, GapAboveHeading = 36;

    public ScrollView uiScrollView;
    public SceneObject uiObj_text, uiObj_browser;
    /// <summary>Copied for each part of a page.</summary>
    public Label uiLabel_heading, uiLabel_paragraph, uiLabel_link;
    public Label uiLabel_address;

    string _address = "", _text = "";

    public void Load(string address)
    {
        _address = address;
        _text = "";
        Reload();
    }

    public void LoadText(string text)
    {
        _address = "";
        _text = text;
        Reload();
    }

    public void Reload()
    {
        bool isWeb = Links.IsWeb(_address);
        uiObj_browser.Active = isWeb;
        uiObj_text.Active = !isWeb;
        uiLabel_address.Text = isWeb ? _address : "";
        if (!isWeb)
        {
            ShowText(_address.StartsWith(OwnPage)
                ? Assets.Load<TextAsset>("Page/" + _address[OwnPage.Length..])?.Text ?? ""
                : PlainText(_text));
        }
    }

    public void CB_openBrowser() => GameLoop.Platform.OpenLink(_address);

    void ShowText(string text)
    {
        Transform page = uiLabel_heading.Transform.Parent!;
        foreach (Transform part in page.Children.ToArray())
            if (part.Object.Active) Objects.DestroyNow(part.Object);
        float top = uiLabel_heading.Transform.LocalPosition.Y, y = top;
        foreach (string paragraph in text.ReplaceLineEndings("\n").Split("\n\n",
            StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            bool isHeading = paragraph.StartsWith(HeadingMark);
            if (isHeading && y < top) y -= GapAboveHeading - Gap;
            string? link = paragraph.StartsWith(LinkMark) && Links.IsWeb(paragraph[LinkMark.Length..])
                ? paragraph[LinkMark.Length..]
                : null;
            Label template = isHeading ? uiLabel_heading : link is null ? uiLabel_paragraph : uiLabel_link;
            Label label = Objects.Copy(template, page);
            label.Text = isHeading ? paragraph[HeadingMark.Length..] : paragraph;
            label.Transform.LocalPosition = template.Transform.LocalPosition with { Y = y };
            if (link is not null) label.GetComponent<EventTrigger>()!.Click.Add(() => GameLoop.Platform.OpenLink(link));
            label.Object.Active = true;
            y -= label.Height + Gap;
        }
        uiScrollView.ResetPosition();
    }

    static string PlainText(string html)
    {
        html = Headings().Replace(html, "\n\n" + HeadingMark + "$1\n\n");
        // A link shows where it leads, below its words.
        html = Anchors().Replace(html,
            static link => link.Groups[2].Value
                + (Links.IsWeb(link.Groups[1].Value) ? $"\n\n{LinkMark}{link.Groups[1]}\n\n" : ""));
        html = ListItems().Replace(html, "\n・");
        html = Breaks().Replace(html, "\n");
        html = Paragraphs().Replace(html, "\n\n");
        return WebUtility.HtmlDecode(Tags().Replace(html, ""));
    }

    [GeneratedRegex(@"<h[1-6][^>]*>(.*?)</h[1-6]>", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Headings();
    [GeneratedRegex("""<a\s[^>]*?href\s*=\s*["']([^"']*)["'][^>]*>(.*?)</a>""", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Anchors();
    [GeneratedRegex(@"\s*<li[^>]*>\s*", RegexOptions.IgnoreCase)]
    private static partial Regex ListItems();
    [GeneratedRegex(@"<br\s*/?>", RegexOptions.IgnoreCase)]
    private static partial Regex Breaks();
    [GeneratedRegex(@"</?(p|div|ul|ol|table|tr)\b[^>]*>", RegexOptions.IgnoreCase)]
    private static partial Regex Paragraphs();
    [GeneratedRegex(@"<(script|style)\b.*?</\1>|<[^>]*>", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Tags();
}
