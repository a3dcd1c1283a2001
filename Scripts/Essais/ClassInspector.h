#pragma once
#include <array>
#include <string>
#include <vector>

/// Lists numbers by their names, and those that are missing among them: free text ids.
class ClassInspector {
public:
    struct FieldValue {
        FieldValue(std::string name, int value) : Name(std::move(name)), Type("Int32"), Value{value} {}
        FieldValue(std::string name, std::vector<int> values) : Name(std::move(name)), Type("List"), Value(std::move(values)) {}
        template <size_t N>
        FieldValue(std::string name, const std::array<int, N>& values) : Name(std::move(name)), Type("Int32[]"), Value(values.begin(), values.end()) {}
        std::string Name, Type;
        std::vector<int> Value;
    };

    /// Logs them, and answers with the numbers from 1 to the largest that none of them has.
    static std::vector<int> DisplayIntFields(const std::vector<FieldValue>& fieldValues);
};
