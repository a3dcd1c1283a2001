#pragma once
#include "engine/core/Failure.h"
#include "engine/core/Log.h"

/// A failure that stands in the log as soon as it is made.
class MyException : public Failure {
public:
    explicit MyException(const std::string& message_debug) : Failure("PROD: PROD - Erreur: " + message_debug) {
        Log::Error(what());
    }
};
