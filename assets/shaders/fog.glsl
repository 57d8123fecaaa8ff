#ifdef WATER_FROM_CORNERS
in vec3 water;              // corners are fewer than pixels, and have looked it up for them
#else
uniform vec2 pixel;         // share of the picture that a pixel takes
uniform sampler2D backdrop;
#endif
#ifdef FADED
uniform float opacity;
#endif

// A colour as it is seen through the water before it. It leaves here multiplied by its share, so that one way of blending
// serves all that is see-through.
vec4 fogged(vec3 color, float share, vec3 clear)
{
    vec3 seen = color * clear;
#ifdef BLEND_ADD
    return vec4(seen * share, 0.0);
#else
#ifndef WATER_FROM_CORNERS
    vec3 water = texture(backdrop, gl_FragCoord.xy * pixel).rgb;
#endif
    vec3 hidden = water * (1.0 - clear);
#ifdef BLEND_TRANSPARENT
    return vec4(seen + hidden * share, share);
#elif defined(BLEND_FADE)
    return vec4((seen + hidden) * share, share);
#elif defined(FADED)
    return vec4(seen + hidden, 1.0) * opacity;
#else
    return vec4(seen + hidden, 1.0);
#endif
#endif
}
