#pragma once
#include <string>

/// Small values that stay on the device, by key. Main thread only.
/// A read gives the default when the key is absent or holds another type.
namespace Store {

int GetInt(const std::string& key, int absent = 0);
float GetFloat(const std::string& key, float absent = 0);
std::string GetText(const std::string& key, const std::string& absent = {});

void SetInt(const std::string& key, int value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, const std::string& value);

void Delete(const std::string& key);
void DeleteAll();

/// Hands what changed to the disk, without waiting for it. Until then a crash loses it.
void Save();
/// Until the next start the file stays as it is: another program may hold it.
void KeepFile();

}  // namespace Store
