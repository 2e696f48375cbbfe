/*
 * Takes over a file descriptor and closes it in the end, unless it is negative.
 */
#include "engine/http/Socket.h"

#include <unistd.h>

#include <system_error>

namespace engine {

Socket::Socket(int handle) : handle_(handle) {
  if (handle < 0) throw IoError("no socket: " + std::generic_category().message(errno));
}

Socket::~Socket() {
  if (handle_ >= 0) close(handle_);
}

}  // namespace engine
