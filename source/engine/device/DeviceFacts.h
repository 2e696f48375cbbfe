#pragma once
#include <limits>

#include "engine/maths/Rect.h"

namespace engine {

enum class RuntimePlatform : std::uint8_t {
  Android,
  IPhone,
  Linux,
  MacOS,
  Windows,
  PS4,
  Switch,
  XboxOne,
  WebGL,
  WindowsStore,
  Editor,
};
enum class DeviceType : std::uint8_t { Unknown, Handheld, Console, Desktop };
enum class BatteryStatus : std::uint8_t { Unknown, Charging, Discharging, NotCharging, Full };
enum class Network : std::uint8_t { None, Carrier, Local };  // Carrier may cost the player money.
enum class GraphicsApi : std::uint8_t { None, OpenGLES3, Vulkan };
enum class NonPowerOfTwoTextures : std::uint8_t { None, Restricted, Full };

// What the game can find out about the device and about itself as an installed application. All members are
// plain values, which tests may change.
struct DeviceFacts {
  // The application
  std::string applicationId = "com.zelt.tessarin";
  std::string product = "Tessarin";
  std::string version = "1.0.0";
  std::int64_t versionCode = 1;
  bool developmentBuild = false;
  bool inEditor = false;
  std::string persistentFolder;  // The folder for everything that outlives a run.

  // The device
  std::string name;
  std::string model;
  DeviceType type = DeviceType::Desktop;
  RuntimePlatform platform = RuntimePlatform::Linux;
  std::string operatingSystem;
  std::string language = "en-US";  // The player's language, as a culture name.
  std::string processor;
  int processorCount = 1;
  int processorFrequency = 0;  // MHz.
  int systemMemory = 0;        // MB

  // What changes while the game runs
  float batteryLevel = 1;  // 0 to 1.
  BatteryStatus batteryStatus = BatteryStatus::Unknown;
  Network network = Network::Local;
  // The game sets the graphics quality: this level, the shader detail and the resolution scale.
  int qualityLevel = 0;
  int shaderDetail = std::numeric_limits<int>::max();  // Shaders with a higher level of detail are not used.
  float resolutionScale = 1;  // The size at which the world is drawn, relative to the screen.

  // The screen, in pixels
  int screenWidth = 1920;
  int screenHeight = 1080;
  Rect safeArea = {0, 0, 1920, 1080};         // Free of notches and rounded corners.
  float screenDensity = 160;                  // Pixels per inch.
  void setScreenSize(int width, int height);  // The safe area becomes the whole screen.

  // Graphics. The display uses no graphics card, so these values describe a device without any special
  // abilities.
  int graphicsDeviceId = 0;
  std::string graphicsDevice = "none";
  std::string graphicsVendor = "none";
  int graphicsVendorId = 0;
  std::string graphicsVersion = "none";
  GraphicsApi graphicsApi = GraphicsApi::None;
  int graphicsTier = 0;    // From 0 to 2. The game may choose another one.
  int graphicsMemory = 0;  // MB
  bool graphicsMultiThreaded = false;
  int shaderLevel = 0;
  int maximumTextureSize = 4096;
  int renderTargetCount = 1;
  int copyTextureSupport = 0;  // A set of flags.
  NonPowerOfTwoTextures nonPowerOfTwoTextures = NonPowerOfTwoTextures::Full;
  bool hasTextureArrays = false;
  bool has3DTextures = false;
  bool hasSparseTextures = false;
  bool hasComputeShaders = false;
  bool hasShadows = false;
  bool hasRawShadowDepth = false;
};

// Reads the facts of this machine, as far as it knows them. The persistent folder is the environment's
// TESSARIN_DATA, or else "tessarin" in the user's data folder.
DeviceFacts readDeviceFacts();

}  // namespace engine
