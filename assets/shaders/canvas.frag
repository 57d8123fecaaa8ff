#version 330

in vec2 place;
in vec4 color;
// Where a form ends in the distance field, and how sharply; no sharpness means a picture in colour.
flat in vec2 form;

uniform sampler2D fields;
uniform sampler2D picture;

out vec4 result;

void main()
{
    if (form.y > 0.0)
    {
        float opacity = clamp((texture(fields, place).r - form.x) * form.y + 0.5, 0.0, 1.0);
        result = vec4(color.rgb, color.a * opacity * opacity * (3.0 - 2.0 * opacity));
    }
    else
    {
        result = texture(picture, place) * color;
    }
}
