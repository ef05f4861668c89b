#include "focus/forge/FocusForgeGui.h"
#include "focus/idol/IdolBlessingGui.h"
#include "focus/pages/WorldPageManager.h"
#include "focus/maps/SingularMapSelector.h"
#include "scenes/samples/ScreenSamples.h"

namespace omnira {
namespace {

template <int ModCount>
void OfferMap() {
  SingularMapSelector::Get()->ShowYourself(ModCount);
}

template <class T>
void ShowAtIdol() {
  WorldPageManager::Get()->SeekToIdol();
  JustShow<T>();
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfFocus() {
  return {
      {"FocusForgeGui", "late-game", ShowAtIdol<FocusForgeGui>},
      {"IdolBlessingGui", "late-game", ShowAtIdol<IdolBlessingGui>},
      {"SingularMapSelector", "cast-ten", OfferMap<-1>},
      {"SingularMapSelector:common", "late-game", OfferMap<0>},
      {"SingularMapSelector:rare", "late-game", OfferMap<3>},
      {"SingularMapSelector:epic", "late-game", OfferMap<4>},
      {"SingularMapSelector:five", "late-game", OfferMap<5>},
  };
}

}  // namespace omnira
