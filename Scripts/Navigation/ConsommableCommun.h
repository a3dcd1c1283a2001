#pragma once

/// What other screens ask of the counters in the header.
class ConsommableCommun {
public:
    static void UpdateStaticJetonText(int value, bool hasFxSon) {}
};
