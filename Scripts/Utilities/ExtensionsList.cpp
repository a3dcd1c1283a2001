/*
 * Converts lists of whole numbers to comma-separated text and back, and finds where a value stands
 * in one.
 */
#include "Scripts/Utilities/ExtensionsList.h"

#include "Scripts/Utilities/ExtensionsDico.h"

std::vector<int> ExtensionsList::AllIndexesOf(const std::vector<int>& lst, int searched) {
    std::vector<int> found;
    for (size_t i = 0; i < lst.size(); ++i)
        if (lst[i] == searched) found.push_back(int(i));
    return found;
}

std::vector<int> ExtensionsList::ToListInt(std::string_view stringlist) {
    std::vector<int> numbers;
    for (size_t from = 0;;) {
        // Without a further comma find gives npos, and min turns that into the size, which ends
        // the loop. An empty text still yields one element.
        size_t to = std::min(stringlist.find(',', from), stringlist.size());
        numbers.push_back(TypeFromServer::GetInt(Json(stringlist.substr(from, to - from)), 0));
        if (to == stringlist.size()) return numbers;
        from = to + 1;
    }
}

std::string ExtensionsList::ToStringListe(const std::vector<int>& liste) {
    std::string text;
    for (size_t i = 0; i < liste.size(); ++i) text += (i ? "," : "") + std::to_string(liste[i]);
    return text;
}
