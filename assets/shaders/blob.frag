#version 330

in vec2 place;
in float darkness;

out vec4 result;

void main()
{
    float inside = max(1.0 - dot(place, place), 0.0);
    result = vec4(0.0, 0.0, 0.0, darkness * inside * (2.0 - inside));
}
