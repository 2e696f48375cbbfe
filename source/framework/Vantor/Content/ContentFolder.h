#pragma once
#include "framework/Vantor/Content/Version.h"

namespace Aldoran::Vantor::Content {

// The content documents on the device. There is a file for each, such as "catalog#1.4.2.7-1700000000", and
// the file "version", which names the current version. A file that can't be read or written throws IoError. A
// folder in the place of a file can't be read, and the next write replaces it.
class ContentFolder {
 public:
  ContentFolder(std::string path, List<Text> contentTypes)
      : _path(std::move(path)), _contentTypes(std::move(contentTypes)) {}

  const std::string& GetPath() const { return _path; }

  std::optional<Version> ReadCurrentVersion() const;  // Also returns nullopt when the file can't be read.
  void WriteCurrentVersion(const std::optional<Version>& version) const;

  std::string Read(std::string_view contentType, const Version& version) const;
  void Write(std::string_view contentType, const Version& version, std::string_view document) const;

  bool Has(std::string_view contentType, const Version& version) const;
  const List<Text>& GetContentTypes() const { return _contentTypes; }  // The documents that the game needs.

  // Removes the documents of all other versions. Files that can't be removed stay until the next call.
  void Clean(const std::optional<Version>& version) const;

 private:
  std::string GetPath(std::string_view contentType, const Version& version) const;

  std::string _path;
  List<Text> _contentTypes;
};

}  // namespace Aldoran::Vantor::Content
