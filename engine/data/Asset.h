#pragma once
#include "engine/core/Shared.h"
#include "engine/core/Task.h"
#include "engine/data/Type.h"

namespace Notation {
struct Value;
}

/// Data that many share by its name: `assets/data/NAME.asset`. All who name it have the same one, with what the program
/// changed in it; its authored values come back when it was released unused, and when the program starts again.
/// Its class says ASSET(Name) and DESCRIBE(Name, Asset).
class Asset : public Tracked {
public:
    static Type type;
    virtual const Type& TypeOf() const { return type; }

    std::string name;

private:
    friend class Assets;
    static void Delete(Asset* asset);
};

class Assets {
public:
    /// None when there is no such asset, or it is of another class.
    template <class T>
    static Shared<T> Load(std::string_view name) {
        return std::dynamic_pointer_cast<T>(Load(name));
    }

    /// Gives back, over some frames, the loaded assets and templates that nothing uses, and what other caches hold for
    /// nobody.
    static Task<> ReleaseUnused();
    /// A cache that takes part: RELEASE drops what nobody uses in it.
    static void AddCache(void (*release)());

    /// Forgets every loaded asset: who names one from now on gets its authored values.
    static void Reset();
    static int Count();

private:
    static std::shared_ptr<Asset> Load(std::string_view name);
    friend class Templates;
    friend std::shared_ptr<Tracked> SharedAssetNamed(const Notation::Value& name);
};
