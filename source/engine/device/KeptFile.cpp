#include "engine/device/KeptFile.h"

#include <fmt/format.h>

#include "engine/crypto/Hash.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/text/Unicode.h"

namespace engine {
namespace {

constexpr std::string_view checksumStart = R"({"checksum": ")";

std::string checksumOf(std::string_view content) {
  std::string digits;
  for (const char byte : sha256(content).substr(0, 8))
    digits += fmt::format("{:02x}", static_cast<std::uint8_t>(byte));
  return digits;
}

// The checksum becomes the object's first member.
std::string withChecksum(std::string_view content) {
  const std::string_view members = content.substr(1);
  const bool isEmpty = trim(members).starts_with('}');
  return fmt::format("{}{}\"{}{}", checksumStart, checksumOf(content), isEmpty ? "" : ",", members);
}

std::string withoutChecksum(std::string_view stored) {
  if (!stored.starts_with(checksumStart)) return std::string(stored);
  const std::size_t end = stored.find('"', checksumStart.size());
  std::string_view members = stored.substr(end == stored.npos ? stored.size() : end + 1);
  if (members.starts_with(',')) members.remove_prefix(1);
  std::string content = '{' + std::string(members);
  if (withChecksum(content) != stored) throw FormatError("its checksum is wrong");
  return content;
}

// What was found in the place of the file or of its copy.
struct Finding {
  Finding(std::string file, const KeptFile::Check& check) : path(std::move(file)) {
    try {
      if (Files::isFolder(path)) throw FormatError("it is a folder");
      const std::optional<std::string> stored = Files::readIfThere(path);
      if (!stored) return;
      std::string found = withoutChecksum(*stored);
      check(found);
      hasChecksum = stored->starts_with(checksumStart);
      content = std::move(found);
    } catch (const FormatError& error) { damage = error.what(); } catch (const IoError& error) {
      readError = error.what();
    }
  }

  std::string setAside() const {
    std::string aside = path + ".broken-" + Clock::utcNow().toIso();
    Files::rename(path, aside);
    return fmt::format("{} is damaged ({}) and is kept as {}", path, damage, aside);
  }

  // The content is safe in the other file, so a failure here can wait for the next write.
  void restore(const std::string& goodContent) const {
    if (!readError.empty()) return logWarning(readError + "; its other copy is used");
    try {
      if (!damage.empty()) logWarning(setAside() + "; it is restored from its other copy");
      Files::write(path, withChecksum(goodContent));
    } catch (const IoError& error) { logWarning(error.what()); }
  }

  std::string path;
  std::optional<std::string> content;
  bool hasChecksum = false;
  std::string damage, readError;
};

}  // namespace

std::optional<std::string> KeptFile::read(const Check& check) const {
  // Of two good ones the copy is the newer one, unless somebody has edited the file.
  const Finding file(path_, check), copy(copyPath(), check);
  const bool isEditedByHand = file.content && !file.hasChecksum;
  if (const auto& content = isEditedByHand || !copy.content ? file.content : copy.content) {
    for (const Finding* each : {&file, &copy})
      if (each->content != content) each->restore(*content);
    return content;
  }
  for (const Finding* each : {&file, &copy})
    if (!each->readError.empty()) throw IoError(each->readError);
  for (const Finding* each : {&file, &copy})
    if (!each->damage.empty())
      logError(each->setAside() + "; there is no good copy, so its content begins anew");
  return std::nullopt;
}

// Writes the copy first, so it is never older than the file, and its content counts as stored.
void KeptFile::write(std::string_view content) const {
  const std::string stored = withChecksum(content);
  Files::write(copyPath(), stored);
  try {
    Files::write(path_, stored);
  } catch (const IoError& error) { logWarning(std::string(error.what()) + "; its copy has the new content"); }
}

}  // namespace engine
