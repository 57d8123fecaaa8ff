#version 330
// The last touch: soft edges if wanted, a glow around what is bright, deeper shades and darker corners.

in vec2 place;

uniform sampler2D source;
uniform sampler2D glow;

out vec4 result;

#ifdef SMOOTH
float brightness(vec3 color)
{
    return dot(color, vec3(0.3, 0.6, 0.1));
}

// A pixel unlike the four around it is a step in a slanted edge: the more it stands out, the more it takes of them.
vec3 look()
{
    vec3 middle = texture(source, place).rgb;
    vec3 left = textureOffset(source, place, ivec2(-1, 0)).rgb;
    vec3 right = textureOffset(source, place, ivec2(1, 0)).rgb;
    vec3 below = textureOffset(source, place, ivec2(0, -1)).rgb;
    vec3 above = textureOffset(source, place, ivec2(0, 1)).rgb;
    vec3 mean = (left + right + below + above) * 0.25;
    vec4 around = vec4(brightness(left), brightness(right), brightness(below), brightness(above));
    float here = brightness(middle);
    vec2 darkest = min(around.xy, around.zw);
    vec2 brightest = max(around.xy, around.zw);
    float contrast = max(here, max(brightest.x, brightest.y)) - min(here, min(darkest.x, darkest.y));
    return mix(middle, mean, min(1.3 * abs(brightness(mean) - here) / max(contrast, 0.04), 0.8));
}
#else
vec3 look()
{
    return texture(source, place).rgb;
}
#endif

// The glow is so soft that one of its pixels is enough where a renderer on the processor would have to mix four. Neighbours on
// the screen look half a pixel apart, or one could make out the squares.
vec3 glowing()
{
    vec2 aside = fract(gl_FragCoord.xy * 0.5) - 0.75;
    return texture(glow, place + aside / vec2(320.0, 180.0)).rgb;
}

void main()
{
    vec3 color = look() + glowing() * 0.3;
    color = mix(color, color * color * (3.0 - 2.0 * color), 0.3);
    color = mix(vec3(dot(color, vec3(0.3, 0.6, 0.1))), color, 1.12);
    vec2 corner = place - 0.5;
    result = vec4(color * (1.06 - 0.5 * dot(corner, corner)), 1.0);
}
