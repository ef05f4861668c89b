#include "scenes/AllScenes.h"

int main() {
  omnira::RegisterAllScenes();
  return 0;
}
