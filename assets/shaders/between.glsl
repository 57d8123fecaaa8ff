// For pictures whose pixels hold their neighbours, too: to the right, above, and between the two. One look then finds what lies
// between the four, where a renderer on the processor would have to take four.
float between(sampler2D picture, ivec2 first, vec2 share)
{
    vec4 four = texelFetch(picture, first, 0);
    vec2 pair = mix(four.xz, four.yw, share.x);
    return mix(pair.x, pair.y, share.y);
}
