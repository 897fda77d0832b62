namespace Embermoor;
