/*
 * Stores documents as files in one flat folder, with the content type and the version in the file
 * name, next to a small file that names the current version. Reading and writing documents passes
 * IoError on to the caller, while ReadCurrentVersion() and Clean() handle it themselves.
 */
#include "framework/Vantor/Content/ContentFolder.h"

#include <set>

#include "engine/device/Files.h"

namespace Aldoran::Vantor::Content {

constexpr const char* versionFile = "version";

// Clean() builds its list of files to keep with this function too, so it has to stay in step with
// GetPath().
static std::string GetFileName(std::string_view contentType, const Version& version) {
  return std::string(contentType) + '#' + version.fullId;
}

static void Replace(const std::string& path, std::string_view content) {
  if (Files::isFolder(path)) Files::remove(path);
  Files::write(path, content);
}

std::optional<Version> ContentFolder::ReadCurrentVersion() const {
  try {
    return Version::TryParse(Files::read(Files::inside(_path, versionFile)));
  } catch (const IoError&) { return std::nullopt; }
}

// Without a version the file is removed, and ReadCurrentVersion() then returns nullopt.
void ContentFolder::WriteCurrentVersion(const std::optional<Version>& version) const {
  if (version)
    Replace(Files::inside(_path, versionFile), version->fullId);
  else
    Files::remove(Files::inside(_path, versionFile));
}

std::string ContentFolder::Read(std::string_view contentType, const Version& version) const {
  return Files::read(GetPath(contentType, version));
}
void ContentFolder::Write(std::string_view contentType, const Version& version,
                          std::string_view document) const {
  Replace(GetPath(contentType, version), document);
}

bool ContentFolder::Has(std::string_view contentType, const Version& version) const {
  return Files::exists(GetPath(contentType, version));
}

void ContentFolder::Clean(const std::optional<Version>& version) const {
  // The version file lies in the same folder and would be removed with the old documents if it
  // weren't listed here. Without a version, it is the one file that stays.
  std::set<std::string> kept{versionFile};
  if (version)
    for (const Text& contentType : _contentTypes) kept.insert(GetFileName(contentType, *version));
  try {
    for (const std::string& file : Files::filesIn(_path))
      if (!kept.contains(file)) Files::remove(Files::inside(_path, file));
  } catch (const IoError& error) { logWarning(error.what()); }
}

std::string ContentFolder::GetPath(std::string_view contentType, const Version& version) const {
  return Files::inside(_path, GetFileName(contentType, version));
}

}  // namespace Aldoran::Vantor::Content
