#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <span>
#include <thread>

namespace engine {

// The machine's sound output. A thread opens it, so nobody waits, and opens it again after it was lost:
// headphones pulled out, another card chosen, the sound server restarted. While there is no output it logs
// once that the game is silent, and keeps looking.
class SoundCard {
 public:
  // Gives the next samples, left and right in turn. Other threads call it, even while there is no output, so
  // that no sound piles up until there is one.
  using Source = std::function<void(std::span<std::int16_t>)>;

  explicit SoundCard(Source source);
  SoundCard(const SoundCard&) = delete;
  SoundCard& operator=(const SoundCard&) = delete;
  ~SoundCard();

 private:
  void run(const std::stop_token& ending);
  // Returns false when the program is ending.
  bool wait(const std::stop_token& ending, std::chrono::milliseconds time);

  Source source_;
  std::mutex mutex_;
  std::condition_variable_any changed_;
  std::jthread thread_;
};

}  // namespace engine
