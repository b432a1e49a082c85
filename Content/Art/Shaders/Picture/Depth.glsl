// Gives what is drawn next the depth of another picture.
#include screen
#ifdef FRAGMENT
uniform sampler2D uDepth;

void main()
{
    gl_FragDepth = texture(uDepth, vPlace).r;
    outColor = vec4(0.0);
}
#endif
