global using Embermoor.Core.Clocks;
global using Embermoor.Core.Managers;
global using Embermoor.Core.Saves;
global using Embermoor.Events;
// The game's own log front, not the library's class of the same name.
global using Debug = Embermoor.Core.Startup.Debug;
