/*
 * Reads a whole binary resource into a shared object; a missing one gives null.
 */
#include "engine/files/DataFile.h"

#include "engine/files/Resources.h"

std::shared_ptr<DataFile> DataFile::Named(std::string_view name) {
    std::optional<std::string> bytes = Resources::Bytes(name);
    return bytes ? std::make_shared<DataFile>(DataFile{std::move(*bytes)}) : nullptr;
}
