#version 330
// Each pixel of the map holds its neighbours, too, as between.glsl wants it.

in vec2 place;
in vec2 onMap;
in float darkness;

out vec4 result;

void main()
{
    vec2 right = place + dFdx(place);
    vec2 above = place + dFdy(place);
    vec2 between = right + above - place;
    vec4 inside = max(1.0 - vec4(dot(place, place), dot(right, right), dot(above, above), dot(between, between)), 0.0);
    // The map's rim stays light, for it goes on in all the ground beyond.
    vec2 toRim = clamp((1.0 - abs(onMap)) * 6.0 - 0.1, 0.0, 1.0);
    result = darkness * inside * (2.0 - inside) * (toRim.x * toRim.y);
}
