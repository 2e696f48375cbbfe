#pragma once
#include "engine/reflection/Records.h"
#include "framework/Analytics/IAnalyticsSolution.h"

namespace Aldoran::Vantor::Analytics {

// An event for the backend's analytics.
class IEvent : public Aldoran::Analytics::IAnalyticEvent {
 public:
  virtual Text GetType() const = 0;
  virtual std::int32_t GetTypeVersion() const = 0;
  virtual Json GetData() const = 0;  // Returns a JSON object.
};

struct EventType {
  const char* name;
  std::int32_t version;
};

// An event whose data is a record:
//
//   struct GachaEventData {
//     static constexpr EventType type{"gacha_opened", 0};
//     Text gacha_name;
//   };
//   using GachaEvent = BaseEvent<GachaEventData>;
//
//   dispatcher->LogEvent(GachaEvent({"Bronze"}));
template <class T>
class BaseEvent : public IEvent {
 public:
  explicit BaseEvent(T data = {}) : Data(std::move(data)) {}

  T Data;

  Text GetType() const final { return T::type.name; }
  std::int32_t GetTypeVersion() const final { return T::type.version; }
  Json GetData() const final { return reflect::toValue(Data); }
};

}  // namespace Aldoran::Vantor::Analytics
