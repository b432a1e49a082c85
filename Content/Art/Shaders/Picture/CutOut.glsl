// The alpha of a picture with a clear background: whether anything was drawn there.
#include screen
#ifdef FRAGMENT
uniform sampler2D uDepth;

void main() { outColor = vec4(texture(uDepth, vPlace).r < 1.0 ? 1.0 : 0.0); }
#endif
