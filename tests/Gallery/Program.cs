using Gallery;

if (args is ["--kit", var file])
{
    KitSheet.Save(file);
    return;
}
Console.WriteLine("--kit FILE.png: all pieces of the interface kit, texts and icons in one picture");
