#version 330

in vec4 shownAndNear;
in vec3 haze;
in vec4 onPicture;          // place, cut-off, how bright wood is beside leaves

uniform sampler2D picture;
#ifdef FADED
uniform float opacity;
#endif

out vec4 result;

void main()
{
    vec3 shown = shownAndNear.rgb;
#ifdef TEXTURED
    vec4 leaves = texture(picture, onPicture.xy);
    if (leaves.a < onPicture.z) { discard; }
#ifdef WOOD
    // What is not green is no leaf.
    shown *= mix(onPicture.w, 1.0, clamp(dot(leaves.rgb, vec3(-16.0, 25.0, -16.0)), 0.0, 1.0));
#endif
    shown *= leaves.rgb;
#endif
    result = vec4(shown * (1.14 - 0.22 * shown) * shownAndNear.a + haze, 1.0);
#ifdef FADED
    result *= opacity;
#endif
}
