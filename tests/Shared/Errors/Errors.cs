using System.Reflection;
using System.Runtime.CompilerServices;
using Kazro.Engine;
using Xunit.Sdk;

[assembly: Kazro.Tests.Errors.FailTheTest]

namespace Kazro.Tests;

/// <summary>
/// An error in the log of engine, client or server fails the test in which it happens, unless that has announced it.
/// </summary>
public static class Errors
{
    static readonly List<string> Logged = [];
    static List<string> _expected = [], _expectedBefore = [];

    /// <summary>Errors that hold one of these texts are what this test is about.</summary>
    public static void Expect(params string[] parts)
    {
        lock (Logged) _expected.AddRange(parts);
    }

    /// <summary>Takes the errors so far that nobody has announced.</summary>
    public static List<string> Take()
    {
        lock (Logged)
        {
            List<string> errors = Logged.FindAll(error => !_expected.Exists(error.Contains));
            Logged.Clear();
            return errors;
        }
    }

    [ModuleInitializer]
    internal static void Listen() => Log.Written += static (level, text) =>
    {
        if (level == LogLevel.Information) return;
        lock (Logged) Logged.Add(text);
    };

    [AttributeUsage(AttributeTargets.Assembly)]
    public sealed class FailTheTestAttribute : BeforeAfterTestAttribute
    {
        // The fixture of the test before ended after that was judged: what it had announced still holds for its end.
        public override void Before(MethodInfo methodUnderTest)
        {
            lock (Logged) Logged.RemoveAll(error => _expectedBefore.Exists(error.Contains));
            Expect(methodUnderTest.GetCustomAttribute<LogsAttribute>()?.Parts ?? []);
        }

        public override void After(MethodInfo methodUnderTest)
        {
            List<string> errors = Take();
            lock (Logged)
            {
                _expectedBefore = _expected;
                _expected = [];
            }
            if (errors.Count > 0)
            {
                throw new XunitException(
                    $"Errors were logged:\n{string.Join('\n', errors.Distinct().Take(10).Select(e => "> " + e))}");
            }
        }
    }
}

/// <summary>Announces the errors of a test by texts that they hold: <c>[Fact, Logs("Request Error")]</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LogsAttribute(params string[] parts) : Attribute
{
    public string[] Parts => parts;
}
