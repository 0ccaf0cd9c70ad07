using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kazro.Client.Net;

/// <summary>
/// One HTTP request: the arguments that it was issued with, its form, and after the answer the reply,
/// whose JSON is written onto the public fields.
/// </summary>
public class Proto_Base
{
    const string Masked = "***";
    static readonly JsonSerializerOptions LogFormat = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>1 on success, 0 until a reply arrives, else the server's error code.</summary>
    public int RESULT;
    /// <summary>The server's time in Unix milliseconds, 0 when the reply carries none.</summary>
    public long CURRENT_TIME;
    public string? ERROR_MESSAGE;
    public ProtData_BlockData? BLOCK_INFO;
    public string? BUNDLE_VERSION;

    /// <summary>The request class's form builder; none for a request without fields of its own.</summary>
    protected Delegate? _delegateCreateForm;
    /// <summary>Set by requests whose path arguments must not be logged: the path without them.</summary>
    protected string? _pathForLog;

    HttpForm? _form;
    readonly JsonObject _json = [];

    /// <summary>Arguments of the form builder, in its parameter order.</summary>
    public object[] Param_FormFuncArgs { get; set; } = [];
    /// <summary>The relative address: module and action, session part, path arguments.</summary>
    public string Param_Url { get; set; } = "";
    /// <summary>The address that is posted to. Log lines take <see cref="UrlForLog"/>.</summary>
    public string Param_FullUrl { get; set; } = "";
    /// <summary>The player isn't made to wait for its answer.</summary>
    public bool IsQuiet { get; set; }
    /// <summary>The request's place in the queue.</summary>
    public int SeqNumberIndex { get; set; }

    /// <summary>The full address with the session part and other secrets masked.</summary>
    public string UrlForLog
    {
        get
        {
            if (_pathForLog != null) return Param_FullUrl[..^Param_Url.Length] + _pathForLog + "/" + Masked;
            string session = SessionVarify.Get();
            return session.Length == 0 ? Param_FullUrl : Param_FullUrl.Replace(session, "/" + Masked);
        }
    }

    /// <summary>The form as JSON for log lines, with secret values masked.</summary>
    public string FormJsonString => _json.ToJsonString(LogFormat);

    /// <summary>Base64 of the encoded form, as batches carry it.</summary>
    public string FormBase64String => Convert.ToBase64String((_form ?? new HttpForm()).ToBytes());

    public void AddValue(string? in_key, string? in_value) => Add(in_key, in_value ?? "", in_value ?? "");

    public void AddValue(string? in_key, long in_value) => Add(in_key, in_value.ToString(CultureInfo.InvariantCulture), in_value);

    /// <summary>Adds a password, session or token: posted as it is, masked in <see cref="FormJsonString"/>.</summary>
    protected void AddSecret(string in_key, string? in_value) => Add(in_key, in_value ?? "", Masked);

    /// <summary>Starts a new form and fills it; each send posts each field once.</summary>
    public void CreateForm()
    {
        _form = new HttpForm();
        _json.Clear();
        _delegateCreateForm?.DynamicInvoke(Param_FormFuncArgs);
    }

    public HttpForm GetFrom()
    {
        CreateForm();
        return _form!;
    }

    /// <summary>Path, session part, then the arguments, each behind a "/".</summary>
    protected static string BuildUrl(string in_path, params object[] in_strArgs)
    {
        string url = in_path + SessionVarify.Get();
        foreach (object argument in in_strArgs) url += "/" + UrlText(argument);
        return url;
    }

    /// <summary>A path with its own numbered placeholders and no session part.</summary>
    protected static string FormatUrl(string format, params object[] in_strArgs) =>
        string.Format(CultureInfo.InvariantCulture, format, Array.ConvertAll(in_strArgs, UrlText));

    // Device names and the like may hold "/" or "?", which would shift the arguments.
    static string UrlText(object in_value) =>
        Uri.EscapeDataString(Convert.ToString(in_value, CultureInfo.InvariantCulture) ?? "");

    void Add(string? in_key, string in_value, JsonNode logged)
    {
        if (string.IsNullOrEmpty(in_key)) return;
        _form ??= new HttpForm();
        _form.AddField(in_key, in_value);
        _json[in_key] = logged;
    }
}

/// <summary>The account block record of the reply envelope.</summary>
public sealed class ProtData_BlockData
{
    public int user_id;
    public int block_type;
    public int block_expired_at;
    public string? block_message;
    public int created_at;
}
