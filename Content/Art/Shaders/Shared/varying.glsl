#ifdef VERTEX
#define BETWEEN out
#else
#define BETWEEN in
#endif
BETWEEN vec3 vPosition;
BETWEEN vec3 vNormal;
BETWEEN vec3 vLocal;
BETWEEN vec2 vUv;
BETWEEN vec4 vColor;
