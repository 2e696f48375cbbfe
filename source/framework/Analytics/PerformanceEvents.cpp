#include "framework/Analytics/PerformanceEvents.h"

#include "engine/device/Device.h"
#include "engine/device/MemoryUse.h"
#include "engine/reflection/Enumeration.h"

namespace Aldoran::Analytics {

ClientDeviceEvent::ClientDeviceEvent(const Text& clientVersion) {
  const DeviceFacts& device = Device::facts();
  Data = {
      .device_name = device.model,
      .device_type = reflect::nameOf(device.type),
      .platform = reflect::nameOf(device.platform),
      .os = device.operatingSystem,
      .battery_level = device.batteryLevel,
      .battery_status = reflect::nameOf(device.batteryStatus),
      .graphics_device_id = device.graphicsDeviceId,
      .graphics_device_name = device.graphicsDevice,
      .graphics_device_vendor = device.graphicsVendor,
      .graphics_memory_size = device.graphicsMemory,
      .processor_type = device.processor,
      .processor_frequency = static_cast<float>(device.processorFrequency),
      .processor_count = device.processorCount,
      .system_memory_size = device.systemMemory,
      .client_version = clientVersion.empty() ? Text(device.version) : clientVersion,
      .is_development_build = device.developmentBuild,
  };
}

MemPerfStatsEvent::MemPerfStatsEvent() {
  // All code of the game shares one heap, so its part and the total are the same. The picture is drawn there, too: no
  // graphics driver has memory of its own.
  const MemoryUse use = readMemoryUse();
  Data = {.total_allocated_memory = use.allocated,
          .total_reserved_memory = use.reserved,
          .total_unused_reserved_memory = use.reserved - use.allocated,
          .quor_heap_size = use.reserved,
          .quor_used_size = use.allocated};
}

}  // namespace Aldoran::Analytics
