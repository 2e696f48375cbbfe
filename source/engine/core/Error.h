#pragma once
#include <stdexcept>

namespace engine {

// The base of all errors that the program throws. Code that can go on without the failed step catches Error
// and logs it. An expected failure is a [[nodiscard]] value instead; asserts guard only the inside of the
// engine.
class Error : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// An argument that the called function can't work with.
class ArgumentError : public Error {
 public:
  using Error::Error;
};

// The call is not allowed in the object's present state.
class StateError : public Error {
 public:
  using Error::Error;
};

// Something that must exist is missing: a key, a class, a member of a file, a destroyed object.
class NotFoundError : public Error {
 public:
  using Error::Error;
};

// Text from outside that can't be read. The message names the place.
class FormatError : public Error {
 public:
  using Error::Error;
};

// A file, the network or a device has reported a failure.
class IoError : public Error {
 public:
  using Error::Error;
};

}  // namespace engine
