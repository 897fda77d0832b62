global using Embermoor.Core.Clocks;
global using Embermoor.Core.Managers;
global using Embermoor.Core.Saves;
global using Embermoor.Events;
global using Harness.Headless;
