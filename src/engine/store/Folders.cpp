#include "engine/store/Folders.h"

namespace engine {

const std::string& Folders::Data() {
  static const std::string folder = DATA_FOLDER;
  return folder;
}

const std::string& Folders::Baked() {
  static const std::string folder = BAKED_FOLDER;
  return folder;
}

}  // namespace engine
