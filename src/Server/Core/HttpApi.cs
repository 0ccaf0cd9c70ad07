using System.Text;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Primitives;

namespace Kazro.Server;

/// <summary>The game server's HTTP API: finds the handler of a path, runs it in a transaction and writes its answer.</summary>
sealed class HttpApi(World world, WebPlaces places)
{
    public const string Prefix = "/api";
    const string BatchRoute = "/main/batches", MarkHeader = "Idempotency-Key";
    /// <summary>In one post. All their answers are held at once.</summary>
    const int MostBatched = 100;

    public async Task Answer(HttpContext context)
    {
        // The raw target: empty path arguments must stay, and an escaped "/" inside one must not split it.
        string target = context.Features.Get<IHttpRequestFeature>()!.RawTarget[Prefix.Length..];
        JsonObject reply;
        try
        {
            IFormCollection form = await context.Request.ReadFormAsync(context.RequestAborted);
            reply = Answer(target, form.ToDictionary(field => field.Key, field => field.Value),
                context.Request.Headers[MarkHeader].ToString());
            if (reply["RESULT"]!.GetValue<int>() == Code.Success) places.Recognise(context);
        }
        catch (Exception e) when (e is InvalidDataException or InvalidOperationException or BadHttpRequestException)
        {
            reply = Refuse("a request", new Refusal(Code.BadRequest, "its form can't be read"));
        }
        catch (SqliteException e)
        {
            world.LogError($"nothing can be saved: {e.Message}");
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
            return;
        }
        context.Response.ContentType = "application/json; charset=utf-8";
        await context.Response.WriteAsync(reply.ToJsonString(Wire.Json), context.RequestAborted);
    }

    JsonObject Answer(string target, IReadOnlyDictionary<string, StringValues> form, string mark, bool batched = false)
    {
        string name = "a request";
        try
        {
            Route route = Find(target, ref name);
            if (name == BatchRoute)
                return batched ? throw new Refusal(Code.BadRequest, "a batch in a batch") : AnswerBatch(route, form, mark);
            return Receipts.Once(world, mark, target, () => Wire.Reply(world, Code.Success, route.Handler(Open(route, form))));
        }
        catch (Exception e) when (!Database.IsUnwritable(e))  // that is nobody's fault: the client sends it again
        {
            return Refuse(name, e);
        }
    }

    Call Open(Route route, IReadOnlyDictionary<string, StringValues> form)
    {
        int account = route.Session.Length == 0 ? 0 : world.Database.CheckSession(route.Session);
        return new Call(world, account, route.Arguments, form);
    }

    /// <summary>
    /// Several requests in one post, each signed and saved by itself: one that is refused leaves the others as they are.
    /// </summary>
    JsonObject AnswerBatch(Route route, IReadOnlyDictionary<string, StringValues> form, string mark)
    {
        List<BatchedRequest> batch = world.Database.Run(() => Open(route, form)).Json<List<BatchedRequest>>("list");
        if (batch.Count > MostBatched) throw new Refusal(Code.BadRequest, $"{batch.Count} requests in one post");
        // All are read before the first runs, so that a broken batch changes nothing.
        var requests = batch.ConvertAll(request => (Target: TargetOf(request.url), Form: ReadForm(request.body)));
        JsonArray replies = [];
        foreach (var request in requests)
            replies.Add(Answer(request.Target, request.Form, mark.Length == 0 ? "" : $"{mark}#{replies.Count}", true));
        return Wire.Reply(world, Code.Success, new { DATA = replies.ToJsonString(Wire.Json) });
    }

    static string TargetOf(string? address)
    {
        int path = address?.IndexOf(Prefix + "/", StringComparison.Ordinal) ?? -1;
        return path < 0
            ? throw new Refusal(Code.BadRequest, "a batch holds an address of another server")
            : address![(path + Prefix.Length)..];
    }

    static Dictionary<string, StringValues> ReadForm(string? base64)
    {
        if (base64 is null || !System.Buffers.Text.Base64.IsValid(base64))
            throw new Refusal(Code.BadRequest, "a batch holds a body that is no Base64");
        using FormReader reader = new(Encoding.UTF8.GetString(Convert.FromBase64String(base64)));
        return reader.ReadForm();
    }

    /// <summary>A path is the route, for all but a few requests the session as "id@token", and the arguments.</summary>
    static Route Find(string target, ref string name)
    {
        string[] parts = [.. target.Split('?')[0].Split('/').Select(Uri.UnescapeDataString)];
        for (int i = 2; i < parts.Length; i++)
        {
            if (!parts[i].Contains('@') || !Routes.Signed.TryGetValue(string.Join('/', parts[..i]), out Handler? signed))
                continue;
            name = string.Join('/', parts[..i]);
            return new Route(signed, parts[i], parts[(i + 1)..]);
        }
        for (int i = parts.Length; i > 1; i--)
        {
            name = string.Join('/', parts[..i]);
            if (Routes.Signed.ContainsKey(name)) throw new Refusal(Code.SessionUnknown, "asked without a session");
            if (Routes.Open.TryGetValue(name, out Handler? open)) return new Route(open, "", parts[i..]);
        }
        throw new Refusal(Code.BadRequest, "no such request");
    }

    /// <summary>The log names what was wrong, never what a form held.</summary>
    JsonObject Refuse(string name, Exception e)
    {
        Refusal? refusal = e as Refusal;
        if (refusal == null) world.LogError($"{name}: {e}");
        else world.Log($"{name}: {refusal.Message}");
        return Wire.Reply(world, refusal?.Code ?? Code.BadRequest, null);
    }

    readonly record struct Route(Handler Handler, string Session, string[] Arguments);

    sealed record BatchedRequest(string? url, string? body);
}
