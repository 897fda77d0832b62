using Pack;

if (args is not [var content, var target])
{
    Console.Error.WriteLine("Use: Pack <content folder> <target folder>");
    return 2;
}

try
{
    Documents.Join(content, target);
    Bundles.Write(Path.Combine(content, "Bundles"), Path.Combine(target, "ContentServer"));
    return 0;
}
catch (ContentException error)
{
    // The form in which a build shows file and reason.
    Console.Error.WriteLine($"{error.File}: error : {error.Message}");
    return 1;
}
