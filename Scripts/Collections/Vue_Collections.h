#pragma once

/// The albums of cards, over the current view.
class Vue_Collections {
public:
    static void DestroyCollections() {}
    static void OnResize() {}
};
