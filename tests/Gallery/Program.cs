using Embermoor.Engine;
using Gallery;

switch (args)
{
    case ["--kit", var file]:
        KitSheet.Save(file);
        return 0;
    case ["--scene", var scene, var file, .. var rest]:
        ScenePicture.Save(scene, file, rest.ElementAtOrDefault(0) ?? "", rest.ElementAtOrDefault(1) ?? "");
        return 0;
    case ["--window", var window, var file, .. var size]:
        WindowPicture.Save(window, file, size is [var pixels, ..] ? pixels : "1280x720", size is [_, var language] ? Enum.Parse<Language>(language) : null);
        return 0;
    case ["--play", var scene, .. var options]:
        return ScenePlay.Run(scene, options);
    case ["--effects", var folder]:
        EffectsPicture.Save(folder);
        return 0;
    case ["--check-picture", var file]:
        if (PictureCheck.Complaint(file) is not { } complaint)
            return 0;
        Console.Error.WriteLine($"{file}: {complaint}");
        return 1;
}
Console.WriteLine("""
    --kit FILE.png                   all pieces of the interface kit, texts and icons in one picture
    --scene NAME FILE.png [QUALITY]  a scene as a player sees it, and how long a picture takes; quality 0 to 3
    --effects FOLDER                 the status effects in the real game, on enemies and on the hero
    --play NAME [OPTIONS]            a scene in a window, with the options of the game
    --window NAME FILE.png [SIZE [LANGUAGE]]   a window with sample data, in 1280x720 pixels or as many as said, in English, German or Russian
    --check-picture FILE.png         ends with 0 when the picture shows something
    """);
return args.Length == 0 ? 0 : 1;
