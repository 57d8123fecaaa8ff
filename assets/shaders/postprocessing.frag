#version 330
// The last touch: soft edges if wanted, a glow around what is bright, deeper shades and darker corners.

in vec2 place;

uniform sampler2D source;
uniform sampler2D glow;
uniform vec2 pixel;

out vec4 result;

#ifdef SMOOTH
float brightness(vec3 color)
{
    return dot(color, vec3(0.3, 0.6, 0.1));
}

vec3 shifted(vec2 way)
{
    return texture(source, place + way * pixel).rgb;
}

// Finds which way an edge runs through a pixel from the brightness around it, and blends along the edge. A long blend
// that brings in something else than the two sides of the edge is given up for a short one.
vec3 look()
{
    vec3 middle = texture(source, place).rgb;
    float here = brightness(middle);
    float leftTop = brightness(shifted(vec2(-1.0, 1.0)));
    float rightTop = brightness(shifted(vec2(1.0, 1.0)));
    float leftLow = brightness(shifted(vec2(-1.0, -1.0)));
    float rightLow = brightness(shifted(vec2(1.0, -1.0)));
    float darkest = min(here, min(min(leftTop, rightTop), min(leftLow, rightLow)));
    float brightest = max(here, max(max(leftTop, rightTop), max(leftLow, rightLow)));

    vec2 along = vec2(leftLow + rightLow - leftTop - rightTop, rightTop + rightLow - leftTop - leftLow);
    float average = (leftTop + rightTop + leftLow + rightLow) * 0.03;
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max(average, 0.008)), -8.0, 8.0);

    vec3 near = 0.5 * (shifted(along * -0.17) + shifted(along * 0.17));
    vec3 wide = near * 0.5 + 0.25 * (shifted(along * -0.5) + shifted(along * 0.5));
    float found = brightness(wide);
    vec3 blended = found < darkest || found > brightest ? near : wide;
    return brightest - darkest < 0.06 ? middle : blended;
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
