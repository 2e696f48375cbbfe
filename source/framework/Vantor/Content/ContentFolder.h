#pragma once
#include "framework/Vantor/Content/Version.h"

namespace Aldoran::Vantor::Content {

// The content documents on the device: a file for each, such as "catalog#1.4.2.7-1700000000", and the file
// "version", which names the current version. What can't be read or written throws IoError. A folder
// in a file's place can't be read, and gives way to the next write.
class ContentFolder {
 public:
  ContentFolder(std::string path, List<Text> contentTypes)
      : _path(std::move(path)), _contentTypes(std::move(contentTypes)) {}

  const std::string& GetPath() const { return _path; }

  std::optional<Version> ReadCurrentVersion() const;  // Empty also when it can't be read.
  void WriteCurrentVersion(const std::optional<Version>& version) const;

  std::string Read(std::string_view contentType, const Version& version) const;
  void Write(std::string_view contentType, const Version& version, std::string_view document) const;

  bool Has(std::string_view contentType, const Version& version) const;
  const List<Text>& GetContentTypes() const { return _contentTypes; }  // The documents that the game needs.

  // Removes all but this version's documents. What can't be removed is left for the next time.
  void Clean(const std::optional<Version>& version) const;

 private:
  std::string GetPath(std::string_view contentType, const Version& version) const;

  std::string _path;
  List<Text> _contentTypes;
};

}  // namespace Aldoran::Vantor::Content
