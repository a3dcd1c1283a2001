#include "engine/locale/Letters.h"

#include <unicode/uchar.h>

bool Letters::IsWordCharacter(char32_t c) {
    return u_isalnum(UChar32(c)) || (U_GET_GC_MASK(UChar32(c)) & (U_GC_MN_MASK | U_GC_PC_MASK));
}
bool Letters::IsLetter(char32_t c) { return u_isalpha(UChar32(c)); }
bool Letters::IsBlank(char32_t c) { return u_isUWhiteSpace(UChar32(c)); }
