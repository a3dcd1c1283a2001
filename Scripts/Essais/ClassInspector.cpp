/*
 * Writes each field to the log as it comes, and gathers the numbers in a sorted set along the way.
 * The set then gives both the list without duplicates and the gaps, which are logged and returned.
 */
#include "Scripts/Essais/ClassInspector.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <set>

#include "Scripts/Utilities/Hey.h"

std::vector<int> ClassInspector::DisplayIntFields(const std::vector<FieldValue>& fieldValues) {
    const std::string ligne(66, '-');
    std::set<int> connus;
    for (const FieldValue& field : fieldValues) {
        if (field.Type == "Int32") Hey::LOGSTD(fmt::format("  {}: {}", field.Name, field.Value[0]));
        else if (field.Type == "Int32[]") Hey::LOGSTD(fmt::format("  {}: [{}]", field.Name, fmt::join(field.Value, ", ")));
        else Hey::LOGSTD(fmt::format("  {}: List<{}>", field.Name, fmt::join(field.Value, ", ")));
        // Numbers shared by several fields count once.
        connus.insert(field.Value.begin(), field.Value.end());
    }
    Hey::LOGSTD(ligne);
    Hey::LOGSTD(fmt::format("[{}]", fmt::join(connus, ",")));
    std::vector<int> manquants;
    // With 2 and 5 known it tries 1 to 4 and finds 1, 3 and 4 missing. The test for an empty set
    // has to come first, since rbegin() may not be read then.
    for (int id = 1; !connus.empty() && id < *connus.rbegin(); ++id)
        if (!connus.contains(id)) manquants.push_back(id);
    Hey::LOGSTD(ligne);
    Hey::LOGSTD("MISSINGS");
    Hey::LOGSTD(fmt::format("[{}]", fmt::join(manquants, ",")));
    return manquants;
}
