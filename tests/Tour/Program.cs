/*
 * Builds the legs that the command line asks for, runs them one after the other and tells the
 * outcome by exit code: 0 when they return no failure text or only help was asked for, else 1.
 */
using Kazro.Tour;

if (args is ["--help" or "-h"])
{
    Console.WriteLine("""
        tour                                 walks the road "start"
        tour ROAD [SIZE …]                   walks tests/Tour/roads/ROAD.road and ROAD-*.road, once in each window size (1920x1080)
        tour screen NAME … [SIZE …]          shows the samples whose names begin so
        tour scene|model|effect NAME         shows that alone
        tour 'click "Start"' 'picture a' …   walks these steps
        tour - [SIZE …]                      reads the steps from standard input
        tour --card …                        draws all that a graphics card draws, slowly: for judging and for the README
        Pictures go to artifacts/tour/. The steps are described in docs/tour.md.
        """);
    return 0;
}
try
{
    // A failed step comes back as text, so later legs still run; a TourException that leaves Run,
    // as for a program that isn't built, ends them all in the catch below.
    string failures = string.Concat(Tour.WithLegs(args).Select(static leg => leg.Run()));
    Console.Error.Write(failures);
    return failures.Length == 0 ? 0 : 1;
}
catch (TourException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
