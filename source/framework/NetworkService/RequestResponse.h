#pragma once
#include "engine/reflection/Json.h"
#include "engine/reflection/Members.h"
#include "framework/NetworkService/Endpoint.h"

namespace Aldoran::Network {

class IJSONSerializer;

// The answer to a request. It holds one value: the endpoint's result, or the error that the server reported,
// or, for an answer that is no text, the bytes as a std::string.
class RequestResponse {
 public:
  // TSuccess is the type of the endpoint's result; void when there is none.
  template <class TSuccess>
  static RequestResponse For() {
    RequestResponse response;
    if constexpr (!std::is_void_v<TSuccess>) response._expected = &reflect::typeOf<Shared<TSuccess>>();
    return response;
  }

  // TFailure is the type of the endpoint's error bodies; void when they are not read.
  template <class TFailure>
  void SetFailureType() {
    _failure = nullptr;
    if constexpr (!std::is_void_v<TFailure>) _failure = &reflect::typeOf<Shared<TFailure>>();
  }
  bool HasFailureType() const { return _failure.has_value(); }

  // The endpoint's texts for HTTP statuses. Only callers use them.
  std::span<const ResponseMessage> responseMessages;

  // Returns null when there is no value, or one of another type.
  template <class T>
  const T* Get() const {
    return _type == &reflect::typeOf<Shared<T>>() ? static_cast<const T*>(_value.get()) : nullptr;
  }
  template <class T>
  void Set(T value) {
    _type = &reflect::typeOf<Shared<T>>();
    *static_cast<T*>(_type->emplace(&_value)) = std::move(value);
  }

  // Reads the endpoint's result from its JSON. A text that doesn't fit leaves the response unchanged.
  void Decode(std::string_view text, const IJSONSerializer& serializer);
  void Decode(const Json& json, const IJSONSerializer& serializer);
  // Reads the body of an error. It has the form of a success unless the endpoint has a failure type.
  void DecodeFailure(std::string_view text, const IJSONSerializer& serializer);

  // Further contents of an answer of the backend: the player's data that the request has changed and removed,
  // by name, and whatever the game's part of the backend adds.
  Map<Json> updatedData, deletedData;
  Json gameSpecificData;

 private:
  template <class TDocument>
  void DecodeFrom(const TDocument& document, const reflect::Type* type, const IJSONSerializer& serializer);

  // These name the type Shared<T>, because that is how the value is held.
  const reflect::Type* _expected = nullptr;
  std::optional<const reflect::Type*> _failure;
  const reflect::Type* _type = nullptr;
  RawShared _value;
};

}  // namespace Aldoran::Network
