#pragma once
#include <string>

/// Where the value "gzlink" of a link leads: the store's page, the support's messages, or a page of the game's site.
class DeeplinkNavigation {
public:
    static void Goto(const std::string& link);
};
