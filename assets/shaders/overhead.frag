#version 330

in vec3 place;

uniform vec2 pixel;
uniform vec3 skyColor;
uniform sampler2D caustics;
uniform sampler2D backdrop;

#include "sea.glsl"

out vec4 result;

void main()
{
    vec3 water = texture(backdrop, gl_FragCoord.xy * pixel).rgb;
    vec2 slope = texture(caustics, place.xz * 0.035).gb + texture(caustics, place.zx * 0.011 + 0.3).gb - 1.0;
    vec3 wave = normalize(vec3(slope.x * 0.9, 1.0, slope.y * 0.9));
    vec3 way = normalize(place - eye);

    // Steep looks get out into the sky; flat ones are thrown back into the water.
    float steep = dot(way, wave);
    float window = smoothstep(0.58, 0.8, steep);
    float sun = max(-dot(normalize(way + vec3(slope.x, 0.0, slope.y) * 0.5), sunDirection), 0.0);
    sun *= sun;
    sun *= sun;
    sun *= sun;
    vec3 color = mix(water * (0.8 + 0.5 * steep), skyColor, window * 0.7);
    color += skyColor * (sun * sun * sun * (0.3 + 1.6 * sun * sun * sun * sun));

    vec3 clear = clarity(nearness(place));
    result = vec4(color * clear + water * (1.0 - clear), 1.0);
}
