#version 330
// Stones and plants. Their light is worked out at the corners, of which there are far fewer than pixels.

#include "sea.glsl"
#include "placement.glsl"
#include "lamps.glsl"

uniform vec4 materialColor;
uniform vec4 textureFrame;  // scale, offset
uniform vec4 finish;        // glow, gloss, cut-off

// Packed, since each of these costs time for every triangle. Light is in the colour of the surface already.
out vec4 aroundAndNear;         // light from all sides
out vec4 straightAndOpacity;    // light from the sun; where all is opaque, the share of it that falls through leaves
out vec4 textureAndCaustic;     // where on the picture; of one that is projected, how bright it is all in all
out vec3 water;                 // what hides it
#ifdef BLEND_FADE
out vec4 glintAndShade;         // the sun on water, whose colour it has not; the share of the sun that falls through leaves or waves
#endif
uniform sampler2D backdrop;
#if defined(PROJECTED)
uniform sampler2D picture;
out vec3 place;
out vec3 facing;
#elif defined(MIRROR)
out vec3 place;
vec3 facing;
#else
vec3 place;
vec3 facing;
#endif

void main()
{
    place = placeOf(vec4(position, 1.0));
    facing = normalize(wayOf(normal));
    vec3 outwards = facing;
    vec3 toEye = normalize(eye - place);
    float turned = dot(outwards, toEye);
#ifdef TWO_SIDED
    outwards *= sign(turned);
    turned = abs(turned);
    // Leaves let light through from behind.
    float sun = abs(dot(outwards, sunDirection)) * 0.7 + 0.3;
#else
    float sun = max(-dot(outwards, sunDirection), 0.0);
#endif
    float edge = 1.0 - max(turned, 0.0);
    float shine = max(dot(reflect(sunDirection, outwards), toEye), 0.0);
    shine *= shine;
    shine *= shine;
    shine *= shine * finish.y;

    vec3 day = sunlight(daylight(place));
#ifdef BLEND_FADE
    glintAndShade = vec4(day * shine, causticScale.y);
    shine = 0.0;
#endif
    vec3 around = mix(lightFromBelow, lightFromAbove, outwards.y * 0.5 + 0.5 + edge * edge * edge) * (day + 0.25) + day * (shine * 0.4);
#ifdef LAMPS
    around += lamplightOn(place, outwards);
#endif
    vec4 tint = color * materialColor;
    vec3 paint = tint.rgb * tint.rgb;
#ifdef AIR
    float shaded = shadeAt(place);
    around *= underTrees(shaded);
#if defined(BLEND_OPAQUE) || defined(BLEND_CUTOUT)
    tint.a = shaded;
#elif defined(BLEND_FADE)
    glintAndShade.w = shaded;
#endif
#endif
    aroundAndNear = vec4(paint * mix(around, vec3(1.0), finish.x), nearness(place));
    straightAndOpacity = vec4(paint * day * ((sun + shine) * (1.0 - finish.x)), tint.a);
#ifdef PROJECTED
    vec2 onPicture = vec2(textureLod(picture, vec2(0.0), 20.0).g, 0.0);
#else
    vec2 onPicture = textureCoordinate * textureFrame.xy + textureFrame.zw;
#endif
    textureAndCaustic = vec4(onPicture, causticPlace(place));
    gl_Position = viewProjection * vec4(place, 1.0);
    water = textureLod(backdrop, gl_Position.xy / max(gl_Position.w, 0.01) * 0.5 + 0.5, 0.0).rgb;
}
