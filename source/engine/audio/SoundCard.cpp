#include "engine/audio/SoundCard.h"

#include <SDL2/SDL.h>
#include <dlfcn.h>

#include "engine/audio/Samples.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

void ignoreAlsaError(const char*, int, const char*, int, const char*, ...) {}

// Without a sound card, the ALSA library would print a dozen lines of its own.
void keepAlsaQuiet() {
  using SetHandler = int (*)(decltype(&ignoreAlsaError));
  if (const auto set = reinterpret_cast<SetHandler>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler")))
    set(&ignoreAlsaError);
}

// Returns 0 when there is none. SDL looks for the machine's sound system anew at each call.
SDL_AudioDeviceID open(SoundCard::Source& source) {
  if (SDL_AudioInit(nullptr) != 0) return 0;
  const SDL_AudioSpec wanted{
      .freq = Samples::rate,
      .format = AUDIO_S16SYS,
      .channels = 2,
      .samples = 1024,
      .callback =
          [](void* from, Uint8* bytes, int count) {
            (*static_cast<SoundCard::Source*>(from))(
                {reinterpret_cast<std::int16_t*>(bytes), count / sizeof(std::int16_t)});
          },
      .userdata = &source};
  const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (device != 0)
    SDL_PauseAudioDevice(device, 0);
  else
    SDL_AudioQuit();
  return device;
}

void close(SDL_AudioDeviceID device) {
  SDL_CloseAudioDevice(device);
  SDL_AudioQuit();
}

}  // namespace

SoundCard::SoundCard(Source source)
    : source_(std::move(source)), thread_([this](const std::stop_token& ending) { run(ending); }) {}

SoundCard::~SoundCard() = default;

bool SoundCard::wait(const std::stop_token& ending, std::chrono::milliseconds time) {
  std::unique_lock lock(mutex_);
  return !changed_.wait_for(lock, ending, time, [&] { return ending.stop_requested(); });
}

void SoundCard::run(const std::stop_token& ending) {
  keepAlsaQuiet();
  bool wasTold = false;
  while (!ending.stop_requested()) {
    if (const SDL_AudioDeviceID device = open(source_)) {
      while (SDL_GetAudioDeviceStatus(device) != SDL_AUDIO_STOPPED && wait(ending, 500ms)) {}
      close(device);
      wait(ending, 100ms);  // One that stops at once must not keep a core busy.
      continue;
    }
    if (!std::exchange(wasTold, true))
      logInfo("The game is silent, because this machine has no sound output");
    constexpr auto pace = 100ms;
    std::vector<std::int16_t> unheard(2 * Samples::rate / 10);
    for (int i = 0; i < 30 && wait(ending, pace); ++i) source_(unheard);
  }
  SDL_TLSCleanup();  // What SDL has kept for this thread.
}

}  // namespace engine
