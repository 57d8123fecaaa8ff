uniform sampler2D caustics;

// How much sunlight the waves gather at a place, or the leaves let through.
float netAt(vec2 tile)
{
#ifdef AIR
    ivec2 size = textureSize(caustics, 0);
    vec2 pixel = tile * vec2(size) - 0.5;
    vec2 first = floor(pixel);
    return between(caustics, ivec2(first) & (size - 1), pixel - first);
#else
    return texture(caustics, tile).r;
#endif
}
