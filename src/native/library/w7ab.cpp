/*
 * Holds the one table that all callers share, made at the first call.
 */
#include "native/library/w7ab.h"

W7AbFunctions& TheW7Ab() {
    static W7AbFunctions functions;
    return functions;
}
