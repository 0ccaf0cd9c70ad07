/*
 * Packs the URL and form body of several requests, in the order given, into one JSON array that is
 * added as a secret field.
 */
using System.Text.Json.Nodes;

namespace Kazro.Client.Net;

/// <summary>Several requests in one post.</summary>
public sealed class Proto_Batches : Proto_Base
{
    /// <summary>A JSON array with the answers, in order.</summary>
    public string DATA = "";

    public Proto_Batches() => _delegateCreateForm = createForm;

    public static string GetUrl(string in_token) => BuildUrl("/main/batches", in_token);

    void createForm(Proto_Base[] batches)
    {
        JsonArray list = [];
        foreach (Proto_Base proto in batches)
        {
            // Must come first: the entry below reads the form that this builds.
            proto.CreateForm();
            list.Add(new JsonObject { ["url"] = proto.Param_FullUrl, ["body"] = proto.FormBase64String });
        }
        AddSecret("list", list.ToJsonString());
    }
}
