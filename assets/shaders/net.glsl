uniform sampler2D net;

// How much sunlight the waves gather at a place, or the leaves let through.
float netAt(vec2 tile)
{
    return between(net, tile * 128.0 - 0.5, 128.0);
}
