namespace Embermoor.Engine;
