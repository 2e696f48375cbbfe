#pragma once
#include "engine/reflection/Json.h"
#include "engine/reflection/Members.h"
#include "framework/NetworkService/Endpoint.h"

namespace Aldoran::Network {

class IJSONSerializer;

// The answer to a request, once it has come. It holds one value: what the endpoint gives, or the error that
// the server reported, or the bytes of an answer that is no text, as a std::string.
class RequestResponse {
 public:
  // TSuccess is what the endpoint gives; void when that is nothing.
  template <class TSuccess>
  static RequestResponse For() {
    RequestResponse response;
    if constexpr (!std::is_void_v<TSuccess>) response._expected = &reflect::typeOf<Shared<TSuccess>>();
    return response;
  }

  // For an endpoint that names a type for the bodies of its errors; void when they are not to be read.
  template <class TFailure>
  void SetFailureType() {
    _failure = nullptr;
    if constexpr (!std::is_void_v<TFailure>) _failure = &reflect::typeOf<Shared<TFailure>>();
  }
  bool HasFailureType() const { return _failure.has_value(); }

  // The endpoint's texts for HTTP statuses. They are only for callers.
  std::span<const ResponseMessage> responseMessages;

  // None when there is no value, or one of another type.
  template <class T>
  const T* Get() const {
    return _type == &reflect::typeOf<Shared<T>>() ? static_cast<const T*>(_value.get()) : nullptr;
  }
  template <class T>
  void Set(T value) {
    _type = &reflect::typeOf<Shared<T>>();
    *static_cast<T*>(_type->emplace(&_value)) = std::move(value);
  }

  // Takes what the endpoint gives from its JSON. Text that doesn't fit leaves the response as it was.
  void Decode(std::string_view text, const IJSONSerializer& serializer);
  void Decode(const Json& json, const IJSONSerializer& serializer);
  // The same for the body of an error, which has the form of a success unless there is a failure type.
  void DecodeFailure(std::string_view text, const IJSONSerializer& serializer);

  // What an answer of the backend says beside its value: the player's data that the request has changed and
  // removed, by name, and whatever else the game's part of the backend adds.
  Map<Json> updatedData, deletedData;
  Json gameSpecificData;

 private:
  template <class TDocument>
  void DecodeFrom(const TDocument& document, const reflect::Type* type, const IJSONSerializer& serializer);

  // These name a Shared<T>, which is how the value is held.
  const reflect::Type* _expected = nullptr;
  std::optional<const reflect::Type*> _failure;
  const reflect::Type* _type = nullptr;
  RawShared _value;
};

}  // namespace Aldoran::Network
