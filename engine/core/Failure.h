#pragma once
#include <stdexcept>
#include <string>

/// A failure that ends the running method or callback; whoever started that logs it and goes on.
class Failure : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Something used a reference that reads none.
class MissingReference : public Failure {
public:
    using Failure::Failure;
};

/// Thrown out of a wait that was cancelled: ends the method and those awaiting it, silently.
/// On purpose no std::exception, so that a handler of failures does not swallow it.
class Cancelled {};
