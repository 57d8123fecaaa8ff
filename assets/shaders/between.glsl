// For pictures whose pixels hold their neighbours, too: to the right, above, and between the two. One look then finds what lies
// between the four, where a renderer on the processor would have to take four.
// at: in pixels, whole numbers in their middles.
float between(sampler2D picture, vec2 at, float pixels)
{
    vec2 first = floor(at);
    vec4 four = textureLod(picture, (first + 0.5) / pixels, 0.0);
    vec2 share = at - first;
    vec2 pair = mix(four.xz, four.yw, share.x);
    return mix(pair.x, pair.y, share.y);
}
