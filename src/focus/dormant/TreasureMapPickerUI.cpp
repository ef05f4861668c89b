/*
 * Runs a short lottery after a cast and turns its result into cards that each offer a treasure
 * map. Open clears the former cards and starts FancyRoll, which ticks the distance counter up,
 * asks TheChanceShower for the chosen hooks and passes them to RollNewOnes. Offer builds the card
 * for a map and keeps it in MapOptions until the next Open. A click hands the card's map to
 * ThirdReeler, while closing comes home without one; both end in Leave.
 */
#include "focus/dormant/TreasureMapPickerUI.h"

#include <algorithm>
#include <cmath>

#include "cast/dormant/ThirdReeler.h"
#include "cast/launch/ComeHome.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "missions/dormant/TutorialScheduler.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "session/input/InputManager.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr int HooksDrawn = 2;

// A null or mystery hook gets a wreck rolled for the last cast's distance; a known hook keeps its
// own wreck.
std::shared_ptr<TreasureMap> MapFor(const ChanceShowerItem* hook) {
  const double distance = ThePlayer::Get()->data.LastCastDistance;
  const AugmentedWreckTemplate* wreck = hook && !hook->IsMystery()
                                            ? hook->SyncedWreck
                                            : TreasureMapGenerator::RollRelevantWreck(distance, false);
  return TreasureMapGenerator::GenerateTreasureMap(*wreck, distance, TreasureMapGenerator::AnyModCount, true);
}

}  // namespace

void TreasureMapPickerUI::OnStep() {
  if (DeveloperKeys::Pressed(Key{'r'})) Open();
}

void TreasureMapPickerUI::Open() {
  ShowYourselfYouCoward();
  ReturnToStore();
  // Ends a roll that is still under way, which would otherwise add its cards to those of the new
  // one.
  StopRoutines();
  Start(FancyRoll());
}

void TreasureMapPickerUI::OptionClick(const MapOptionDisplay& clicked) {
  PlayerActivity::TransitionTo(GameState::MapSelectedReadyToRoar);
  ThirdReeler::Get()->SetMapTarget(clicked.MyMap);
  Leave();
  Log::Info("settings inactive");
}

void TreasureMapPickerUI::GoDormant() {
  ComeHome(false);
  Leave();
}

Routine TreasureMapPickerUI::FancyRoll() {
  const int distance = ThePlayer::Get()->data.LastCastDistance;
  const Ref<SceneObject> counter = &UniversalDI->Object();
  TheChanceShower->InitBreakpoints();
  DrawMapParticles->SetActive(true);
  tween::Kill(counter.Get());
  counter->SetLocalScale(0);
  tween::ScaleTo(counter.Get(), 2.5f, 3).With(Ease::OutCirc);
  // Isn't awaited, so the counter ticks while the hooks shuffle. A cast of 301 counts from 150 to
  // 301.
  Start(DistanceTicker(1.5f, distance / 2, distance));
  co_await TheChanceShower->DoRandomnessHint(HooksDrawn, 2);

  co_await Seconds{0.2};
  Log::Info("now!");
  const ChanceShower::Items chosen = TheChanceShower->Select(counter->Position());
  co_await Seconds{1};
  // The growing tween must go first, or both would pull at the counter's scale.
  tween::Kill(counter.Get());
  tween::ScaleTo(counter.Get(), 0, 0.25f).With(Ease::InCirc);
  co_await Seconds{0.4};

  Log::Info("rolltime");
  DrawMapParticles->SetActive(false);
  RollNewOnes(chosen);
  co_await Explain();
}

Routine TreasureMapPickerUI::DistanceTicker(float timeToTick, int start, int end) {
  for (float elapsed = 0; elapsed < timeToTick; elapsed += Time::Delta()) {
    // Rounds up to whole steps: halfway from 150 to 301 is 225.5, which shows as 226.
    const float depth = std::ceil(Lerp(float(start), float(end), elapsed / timeToTick));
    TheChanceShower->UpdateForDepth(int(depth));
    UniversalDI->SetDistance(depth);
    co_await NextFrame{};
  }
  // The loop ends without drawing the full time, so the exact distance is set here.
  UniversalDI->SetDistance(float(end));
}

Routine TreasureMapPickerUI::Explain() {
  // A lesson is due at exactly one cast count, and not once it has been viewed.
  const auto isDue = [](int cast, std::string_view lesson) {
    return ThePlayer::Get()->data.LifetimeCasts == cast && !ThePlayer::Get()->HasViewedTutorial(lesson);
  };
  if (isDue(2, Lessons::ChooseAHook)) {
    co_await Seconds{1};
    TutorialUI::Get()->ShowFreshMessage({Lessons::ChooseAHook,
                                         {{"Now you can choose from different Hooks"},
                                          {"Launching further gives you access to better hooks"},
                                          {"Choose whatever hook suits your needs!"}}},
                                        true);
  } else if (isDue(3, Lessons::EpicHook)) {
    co_await Seconds{1.5};
    TutorialUI::Get()->ShowFreshMessage({Lessons::EpicHook,
                                         {{Helpers::DecorateRarity("Wow, this hook has an Epic modifier")},
                                          {"They are very rare, we should choose that one!"}}},
                                        true);
  }
}

void TreasureMapPickerUI::RollNewOnes(const ChanceShower::Items& chosen) {
  constexpr float TallestWithoutScrolling = 1050;
  const int casts = ThePlayer::Get()->data.LifetimeCasts;
  // The same two counts for which Explain has a lesson, so its words meet the prepared maps.
  const bool isScripted = casts == 2 || casts == 3;
  const int count = isScripted ? 2 : Stat(FilterRequest::MapSlots, 1);
  for (int i = 0; i < count; ++i) {
    // After 2 casts the names are "Pull3a" and "Pull3b". They matter just for scripted casts,
    // which have two cards.
    const std::string pull = "Pull" + PlainText(casts + 1) + (i == 0 ? "a" : "b");
    const auto scripted = isScripted ? TutorialScheduler::Get()->GetPredeterminedMapForCast(pull) : nullptr;
    // Without a prepared map, the card takes the hook of its index. With 2 hooks and 3 slots, the
    // third card gets null and so a freshly rolled wreck.
    Offer(scripted ? scripted : MapFor(i < int(chosen.size()) ? chosen[i].Get() : nullptr));
  }
  // The new cards are laid out before the content's height decides below whether scrolling is
  // needed.
  OptionsLayout->Rearrange();
  MapRect->Stop();
  MapRect->Content->SetAnchoredPosition({});
  MapRect->Upright = MapRect->Content->Size().Y > TallestWithoutScrolling;
}

void TreasureMapPickerUI::Offer(std::shared_ptr<TreasureMap> map) {
  constexpr float Scale = 0.8f, Width = 762, HeadHeight = 230, RowHeight = 130;
  SceneObject& place = Layouts::Make("PickerOption", &OptionsLayout->Object());
  auto* card = &place.GetBelow<MapOptionDisplay>();
  const float rows = map->Mods.empty() ? 2 : float(map->Mods.size());  // a plain map says so instead
  // Three mods give 230 + 3 * 130 = 620, and the place in the layout takes 496 of it at scale 0.8.
  // The rows are counted before the map is moved into the card.
  const Vec2 size{Width, HeadHeight + RowHeight * rows};
  place.Get<Rectangle>().SetSize(size * Scale);
  card->SetSize(size);
  card->SyncToMap(std::move(map));
  card->SelectButton->Clicked.Add({card, [card] { Get()->OptionClick(*card); }});
  MapOptions.push_back(card);

  Random& random = Random::Looks();
  PopUp(card->Object(), random.Range(0.3f, 0.6f), Scale).Delay(random.Range(0.f, 0.2f));
}

void TreasureMapPickerUI::ReturnToStore() {
  // The list is emptied before the cards go, and the parent is destroyed so that the place made by
  // Offer doesn't stay behind.
  for (const auto& card : std::exchange(MapOptions, {})) card->Object().Parent()->Destroy();
}

void TreasureMapPickerUI::Leave() {
  // Closing may interrupt FancyRoll, which must not go on to deal cards on a hidden screen.
  StopRoutines();
  InputManager::Get()->TheCastButton->SetInteractable(true);
  HideYourselfYouBraver();
}

}  // namespace omnira
