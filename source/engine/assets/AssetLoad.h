#pragma once
#include "engine/assets/AssetDownload.h"
#include "engine/assets/AssetUse.h"

namespace engine {

// Downloads and reads files, and chooses the result from them. The files stay in memory until it is released.
template <class Result>
class AssetLoad : public CustomOperation<Result> {
 public:
  using Choose = Result (*)(const std::vector<AssetUse>& files);
  AssetLoad(std::vector<AssetLocation> locations, Choose choose)
      : download_(std::move(locations)), choose_(choose) {}

 protected:
  void execute() override {
    this->later([this] {
      download_.finish();
      for (const AssetLocation& each : download_.locations())
        files_.push_back(AssetUse::of(AssetCatalog::fileOf(each)));
      this->complete(choose_(files_));
    });
  }
  void onReleased() override { files_.clear(); }
  DownloadStatus download() const override { return download_.status(); }

 private:
  AssetDownload download_;
  Choose choose_;
  std::vector<AssetUse> files_;
};

}  // namespace engine
