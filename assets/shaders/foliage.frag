#version 330

in vec4 shownAndNear;
in vec3 haze;
in vec4 onPicture;          // place, cut-off, opacity

uniform sampler2D picture;

out vec4 result;

void main()
{
    vec3 shown = shownAndNear.rgb;
#ifdef TEXTURED
    vec4 leaves = texture(picture, onPicture.xy);
    if (leaves.a < onPicture.z) { discard; }
    shown *= leaves.rgb;
#endif
    result = vec4(shown * (1.14 - 0.22 * shown) * shownAndNear.a + haze, 1.0);
#ifdef FAINT
    result *= onPicture.w;
#endif
}
