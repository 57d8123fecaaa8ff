#version 330

in vec2 place;
in vec4 color;
// Where a form ends in its distance field, and how sharply.
flat in vec2 form;

uniform sampler2D source;

out vec4 result;

void main()
{
#ifdef PICTURE
    result = texture(source, place) * color;
#else
    float opacity = clamp((texture(source, place).r - form.x) * form.y + 0.5, 0.0, 1.0);
    result = vec4(color.rgb, color.a * opacity * opacity * (3.0 - 2.0 * opacity));
#endif
}
