#version 330

in vec2 place;
in vec2 onMap;
in float darkness;

out vec4 result;

void main()
{
    float inside = max(1.0 - dot(place, place), 0.0);
    // The map's rim stays light, for it goes on in all the ground beyond.
    vec2 toRim = clamp((1.0 - abs(onMap)) * 6.0 - 0.1, 0.0, 1.0);
    result = vec4(0.0, 0.0, 0.0, darkness * inside * (2.0 - inside) * toRim.x * toRim.y);
}
