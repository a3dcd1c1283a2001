#pragma once
#include <memory>
#include <string>
#include <string_view>

/// A binary resource that templates name: NAME.bytes.
struct DataFile {
    std::string bytes;

    /// None when there is no such resource.
    static std::shared_ptr<DataFile> Named(std::string_view name);
};
