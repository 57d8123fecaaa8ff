#version 330
// Stones and plants. Their light is worked out at the corners, of which there are far fewer than pixels.

#include "sea.glsl"
#include "placement.glsl"
#include "lamps.glsl"

uniform vec4 materialColor;
uniform vec4 textureFrame;  // scale, offset
uniform vec4 finish;        // glow, gloss, cut-off

// Packed, since each of these costs time for every triangle. Light is in the colour of the surface already.
out vec4 aroundAndNear;         // light that neither waves nor leaves change
out vec4 straightAndOpacity;    // light from the sun that they spread
out vec4 textureAndCaustic;     // where on the picture; of one that is projected, how bright it is all in all, and its size
out vec3 water;                 // what hides it
#if defined(BLEND_FADE) && !defined(MIRROR)
out vec3 glint;                 // the sun on water, whose colour it has not
#endif
uniform sampler2D backdrop;
#if defined(PROJECTED)
uniform sampler2D picture;
out vec3 onPicture;
out vec3 facing;
vec3 place;
#else
#ifdef MIRROR
out vec4 placeAndCalm;          // 1 where water is level, 0 where it falls
#endif
vec3 place;
vec3 facing;
#endif

void main()
{
    place = placeOf(vec4(position, 1.0));
    facing = normalize(wayOf(normal));
#ifdef MIRROR
    placeAndCalm = vec4(place, clamp(facing.y * facing.y * 5.0 - 4.0, 0.0, 1.0));
    // Falling water is white from all sides.
    facing = vec3(0.0, 1.0, 0.0);
#endif
    vec3 outwards = facing;
    vec3 toEye = normalize(eye - place);
    float turned = dot(outwards, toEye);
#ifdef TWO_SIDED
    outwards *= sign(turned);
    turned = abs(turned);
    // Leaves let light through from behind.
    float sun = abs(dot(outwards, sunDirection)) * 0.7 + 0.3;
#ifndef AIR
    // Weed shines golden before the sun.
    float before = max(dot(toEye, sunDirection), 0.0);
    sun += before * before * 1.5;
#endif
#else
    float sun = max(-dot(outwards, sunDirection), 0.0);
#endif
    float edge = 1.0 - max(turned, 0.0);
    float shine = max(dot(reflect(sunDirection, outwards), toEye), 0.0);
    shine *= shine;
    shine *= shine;
    shine *= shine * finish.y;

    vec3 day = sunlight(daylight(place));
#if defined(BLEND_FADE) && !defined(MIRROR)
    glint = day * shine;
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
#else
    float shaded = causticScale.y;
#endif
#if defined(AIR) && defined(BLEND_CUTOUT)
    tint.a = 1.0;
#endif
    float waving = shaded;
#if defined(PROJECTED) && !defined(AIR)
    // Down a wall the net would be drawn out into scratches: there it melts into even light.
    waving *= clamp(facing.y * 2.5 - 0.4, 0.0, 1.0);
#endif
    vec3 straight = paint * day * ((sun + shine) * (1.0 - finish.x));
    aroundAndNear = vec4(paint * mix(around, vec3(1.0), finish.x) + straight * (1.0 - shaded + (shaded - waving) * 0.3), nearness(place));
    straightAndOpacity = vec4(straight * waving, tint.a);
#ifdef PROJECTED
    onPicture = place;
#ifdef AIR
    onPicture.y += 0.22 * sin(place.x * 0.83 + place.z * 0.31) + 0.18 * sin(place.z * 1.07 - place.x * 0.4);
#else
    // The reef's beds of rock are bent, as its ledges are.
    onPicture.y += 2.2 * sin(place.x * 0.037 + 1.0) + 1.8 * sin(place.z * 0.045 + place.x * 0.013);
#endif
    onPicture *= textureFrame.x;
    onPicture.y += textureFrame.w;
    textureAndCaustic = vec4(textureLod(picture, vec2(0.0), 20.0).a, log2(float(textureSize(picture, 0).x)), causticPlace(place));
#else
    textureAndCaustic = vec4(textureCoordinate * textureFrame.xy + textureFrame.zw, causticPlace(place));
#endif
    gl_Position = viewProjection * vec4(place, 1.0);
    water = textureLod(backdrop, gl_Position.xy / max(gl_Position.w, 0.01) * 0.5 + 0.5, 0.0).rgb;
}
