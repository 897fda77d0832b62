/*
 * Offers horizontal and vertical placement as separate choices, with Left and Top as default
 * values.
 */
namespace Embermoor.Engine;

public enum AlignX { Left, Centre, Right }

public enum AlignY { Top, Middle, Bottom }
