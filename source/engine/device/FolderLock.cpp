/*
 * Holds an exclusive flock() on the folder for as long as its descriptor is open; closing it
 * releases the lock.
 */
#include "engine/device/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <system_error>

#include "engine/device/Files.h"

namespace engine {

FolderLock::FolderLock(const std::string& folder) {
  Files::createFolder(folder);
  descriptor_ = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (descriptor_ >= 0 && ::flock(descriptor_, LOCK_EX | LOCK_NB) == 0) return;

  // close() may change errno. It is called here because the destructor doesn't run when the
  // constructor throws.
  const int reason = errno;
  if (descriptor_ >= 0) ::close(descriptor_);
  if (reason == EWOULDBLOCK)
    throw FolderInUseError("another program is using the folder " + folder +
                           "; perhaps the game is running already");
  throw IoError("cannot lock the folder " + folder + ": " + std::generic_category().message(reason));
}

FolderLock::~FolderLock() { ::close(descriptor_); }

}  // namespace engine
