#version 330

layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 cornerTexture;
layout(location = 2) in vec4 cornerColor;
layout(location = 3) in vec2 cornerForm;

uniform vec2 screen;

out vec2 place;
out vec4 color;
flat out vec2 form;

void main()
{
    place = cornerTexture;
    color = cornerColor;
    form = cornerForm;
    gl_Position = vec4(corner / screen * 2.0 - 1.0, 0.0, 1.0);
}
