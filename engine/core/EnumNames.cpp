/*
 * Cuts the compiler's list of enumerators into one unqualified name per value; an entry written as
 * a cast, like (Kind)7, stays empty.
 */
#include "engine/core/EnumNames.h"

EnumNames::Names EnumNames::Split(std::string_view listed) {
    Names names;
    listed.remove_prefix(listed.find("V = <") + 5);
    for (std::string_view& name : names) {
        size_t end = listed.find_first_of(",>");
        std::string_view one = listed.substr(0, end);
        if (!one.starts_with('(')) name = one.substr(one.rfind(':') + 1);
        listed.remove_prefix(std::min(end + 2, listed.size()));
    }
    return names;
}
