#version 330

in vec4 shownAndNear;
in vec3 haze;
in vec2 onPicture;

uniform vec4 finish;        // glow, gloss, cut-off
uniform sampler2D picture;

#ifdef FAINT
uniform float opacity;
#endif

out vec4 result;

void main()
{
    vec3 shown = shownAndNear.rgb;
#ifdef TEXTURED
    vec4 leaves = texture(picture, onPicture);
    if (leaves.a < finish.z) { discard; }
    shown *= leaves.rgb;
#endif
    result = vec4(shown * (1.14 - 0.22 * shown) * shownAndNear.a + haze, 1.0);
#ifdef FAINT
    result *= opacity;
#endif
}
