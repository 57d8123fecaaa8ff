#version 330
// The seabed: up to four kinds of ground, whose grain stands in the four parts of one picture.

in vec4 facingAndNear;
in vec4 layers;
in vec4 grainAndCaustic;
in vec4 shadowOpenDay;

#include "sea.glsl"

uniform vec2 pixel;
uniform vec3 layerColors[4];
uniform sampler2D grain;
uniform sampler2D caustics;
uniform sampler2D backdrop;
uniform sampler2D shadows;

out vec4 result;

void main()
{
    // Where two layers meet, the lighter grain of each shows first.
    vec4 relief = texture(grain, grainAndCaustic.xy);
    vec4 share = layers * (0.35 + relief);
    share *= share;
    share /= dot(share, vec4(1.0));
    vec3 paint = layerColors[0] * share.x + layerColors[1] * share.y + layerColors[2] * share.z + layerColors[3] * share.w;
    paint *= 0.45 + 1.1 * dot(share, relief);

    vec3 outwards = normalize(facingAndNear.xyz);
    float sun = max(-dot(outwards, sunDirection), 0.0);
    float net = texture(caustics, grainAndCaustic.zw).r;
    float shade = texture(shadows, shadowOpenDay.xy).r;
    vec3 day = sunlight(shadowOpenDay.w);
    vec3 light = mix(lightFromBelow, lightFromAbove, outwards.y * 0.5 + 0.5) * (day + 0.25) * (shadowOpenDay.z * (0.5 + 0.5 * shade));
    light += day * (sun * shade * (1.0 - causticScale.y + causticScale.y * net));

    vec3 clear = clarity(facingAndNear.w);
    result = vec4(sqrt(paint * light) * clear + texture(backdrop, gl_FragCoord.xy * pixel).rgb * (1.0 - clear), 1.0);
}
