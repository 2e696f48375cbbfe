#pragma once

namespace engine {

// Owns a socket, or any other file descriptor, and closes it.
class Socket {
 public:
  // Throws IoError when the call that should have opened it failed.
  explicit Socket(int handle);
  ~Socket();
  Socket(Socket&& other) noexcept : handle_(std::exchange(other.handle_, -1)) {}
  Socket& operator=(Socket&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }

  int handle() const { return handle_; }

 private:
  int handle_;
};

}  // namespace engine
