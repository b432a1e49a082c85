// The lacquer of a cabin, whose lining is seen through the windows.
// sides: 2
#define HAS_LINING
#include Paint
