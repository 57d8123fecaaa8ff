#version 330

in vec4 facingAndNear;
in vec4 placeAndDay;
in vec4 tint;
in vec4 textureAndCaustic;
#ifdef LAMPS
in vec3 lamplight;
#endif

#include "sea.glsl"
#include "between.glsl"
#include "net.glsl"
#include "fog.glsl"

uniform vec4 finish;        // glow, gloss, cut-off
uniform vec3 rim;           // light along the outline
uniform vec4 across;        // from the body to the eye, without the part along the body; how thin the outline is
uniform sampler2D picture;

out vec4 result;

void main()
{
    vec4 color = tint;
    float glow = finish.x;
    float thin = 0.0;
#ifdef SKIN
    vec4 skin = texture(picture, textureAndCaustic.xy);
    color.rgb *= skin.rgb;
    glow = max(glow, 1.0 - skin.a);
    thin = 1.0 - tint.a;
#elif defined(TEXTURED)
    color *= texture(picture, textureAndCaustic.xy);
#endif
#ifdef BLEND_CUTOUT
    if (color.a < finish.z) { discard; }
#endif

#ifdef LIT
    vec3 outwards = normalize(facingAndNear.xyz);
    vec3 toEye = normalize(eye - placeAndDay.xyz);
    float turned = dot(outwards, toEye);
#ifdef TWO_SIDED
    outwards *= sign(turned);
    turned = abs(turned);
    // Fins let light through from behind.
    float sun = abs(dot(outwards, sunDirection)) * 0.7 + 0.3;
#elif defined(SKIN)
    // Light creeps a little way round a body, and straight through a fin.
    float facing = -dot(outwards, sunDirection);
    float creep = max(facing * 0.82 + 0.18, 0.0);
    // It ends softly, or a line would run along the jaw.
    float sun = mix(creep * min(creep * 3.0 + 0.1, 1.0), abs(facing) * 0.5 + 0.5, thin);
#else
    float sun = max(-dot(outwards, sunDirection), 0.0);
#endif
    float net = netAt(textureAndCaustic.zw);
#ifdef AIR
    float shaded = placeAndDay.w;
#else
    float shaded = causticScale.y;
#endif
    vec3 day = sunlight(placeAndDay.w);
    float edge = 1.0 - max(turned, 0.0);
    vec3 light = mix(lightFromBelow, lightFromAbove, outwards.y * 0.5 + 0.5 + edge * edge * edge) * (day + 0.25);
#if defined(AIR) && defined(SKIN)
    // Green light would make red fur grey, and dim light any colour.
    light *= 1.0 - shaded * 0.36;
    color.rgb = max(mix(vec3(dot(color.rgb, vec3(0.3, 0.6, 0.1))), color.rgb, 1.0 + shaded * 0.5), 0.0);
#elif defined(AIR)
    light *= underTrees(shaded);
#endif
    light += day * (sun * (1.0 - shaded + shaded * net));
#ifdef LAMPS
    light += lamplight;
#endif
    vec3 lit = color.rgb * color.rgb * mix(light, vec3(1.0), glow);

    float shine = max(dot(reflect(sunDirection, outwards), toEye), 0.0);
    shine *= shine;
    shine *= shine;
    lit += day * (finish.y * shine * shine * (0.4 + net));
#ifdef SKIN
    // Seen along its length a body turns all of itself away: its outline is only what a look across it would not meet either.
    float outline = max(1.0 - across.w * max(turned, dot(outwards, across.xyz)), 0.0);
    // The sky behind a body shines along its back, which lifts it off what is dark.
    outline *= outline * outline;
    vec3 sky = (day + lightFromAbove) * color.rgb * (across.w * outline * max(outwards.y + 0.2, 0.0));
    // Any brighter, and a blue fish would have a white back.
    sky /= max(max(max(sky.r, sky.g), sky.b) * 2.0, 1.0);
    // A fin seen edge-on would be nothing but outline.
    // Above six the screen's curve falls again: a bent knee before the sun was bright blue.
    lit = clamp(lit + (rim * outline + sky) * max(1.0 - 5.0 * thin, 0.0), 0.0, 6.0);
#endif
    color.rgb = screened(lit);
#endif
    result = fogged(color.rgb, color.a, clarity(facingAndNear.w));
#if defined(SKIN) && defined(FADED)
    // Light comes through a fin, which keeps more of its colour than it hides. Behind the fins of a body that fades there is
    // not even the body.
    thin *= clamp(opacity * 10.0 - 9.0, 0.0, 1.0);
    result *= vec4(vec3(1.0 - 0.3 * thin), 1.0 - 0.65 * thin);
#endif
}
