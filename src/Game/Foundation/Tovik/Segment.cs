/*
 * Two points compared by value, so swapped ends make a different segment.
 */
namespace Tovik;

public readonly record struct Segment(Vector3 startPoint, Vector3 endPoint);
