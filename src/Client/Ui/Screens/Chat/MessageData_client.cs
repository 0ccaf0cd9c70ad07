namespace Kazro.Client.Ui;

/// <summary>A chat line as the client keeps and shows it.</summary>
public class MessageData_client
{
    public int SrcUserId { get; set; }
    public string Content { get; set; } = "";
}
