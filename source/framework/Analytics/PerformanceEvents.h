#pragma once
#include "framework/Vantor/Analytics/IEvent.h"

// Events with which the framework reports the device, and how well the game runs on it.
namespace Aldoran::Analytics {

using Vantor::Analytics::BaseEvent;
using Vantor::Analytics::EventType;

struct ClientDeviceEventData {
  static constexpr EventType type{"aldoran_client_device", 0};
  Text device_name;
  Text device_type;  // "Handheld"
  Text platform;     // "Android"
  Text os;
  float battery_level = 0;
  Text battery_status;  // "Charging"
  std::int32_t graphics_device_id = 0;
  Text graphics_device_name;
  Text graphics_device_vendor;
  std::int32_t graphics_memory_size = 0;  // MB
  Text processor_type;
  float processor_frequency = 0;  // MHz.
  std::int32_t processor_count = 0;
  std::int32_t system_memory_size = 0;  // MB
  Text client_version;
  bool is_development_build = false;
};
class ClientDeviceEvent final : public BaseEvent<ClientDeviceEventData> {
 public:
  // When it is absent, the application's version is used.
  explicit ClientDeviceEvent(const Text& clientVersion = {});
};

struct FpsPerfStatsEventData {
  static constexpr EventType type{"aldoran_fps_perf_stats", 2};
  float min_fps = 0;
  float max_fps = 0;
  float avg_fps = 0;
  std::int32_t total_frames = 0;
  float battery_charge = 0;
  Text battery_status;
  Text event_context;
};
using FpsPerfStatsEvent = BaseEvent<FpsPerfStatsEventData>;

struct LoadingPerfStatsEventData {
  static constexpr EventType type{"aldoran_loading_perf_stats", 0};
  Text step_name;
  float loading_time = 0;
};
using LoadingPerfStatsEvent = BaseEvent<LoadingPerfStatsEventData>;

struct MemPerfStatsEventData {  // Bytes.
  static constexpr EventType type{"aldoran_mem_perf_stats", 0};
  std::int64_t total_allocated_memory = 0;
  std::int64_t total_reserved_memory = 0;
  std::int64_t total_unused_reserved_memory = 0;
  std::int64_t allocated_memory_for_graphics_driver = 0;
  std::int64_t quor_heap_size = 0;
  std::int64_t quor_used_size = 0;
};
class MemPerfStatsEvent final : public BaseEvent<MemPerfStatsEventData> {
 public:
  MemPerfStatsEvent();  // Reads the present memory use.
};

}  // namespace Aldoran::Analytics
