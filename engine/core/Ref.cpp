#include "engine/core/Ref.h"

#include <string>

#include "engine/core/Failure.h"

// SIGNATURE reads "T& Ref<T>::operator*() const [with T = Name]".
void ThrowMissingReference(const char* signature) {
    std::string name = signature;
    if (size_t at = name.rfind("T = "); at != name.npos) name = name.substr(at + 4, name.size() - at - 5);
    throw MissingReference("a reference to " + name + " that reads none was used");
}
