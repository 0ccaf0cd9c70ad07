namespace Kazro.Client.Net;

/// <summary>Takes an answered request with the answer's text, or one that failed with the reason.</summary>
public delegate void HttpResponse<T>(T body, string errorOrResult) where T : Proto_Base;
