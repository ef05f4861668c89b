/*
 * Plays the opening of the reset as one routine of timed waits, then deals the cards and sets pets
 * dancing around them. FancyReveal is the clock: it starts each part and waits a fixed time, so a
 * changed duration in ShowSandsOfTime or ShowAnew needs a matching change of its waits. The
 * swimming letters run beside it in a routine of their own. ShowPets comes last and fills
 * dancingPabs_, which the placing code reads to keep pets apart and OnStep reads to place them
 * afresh.
 */
#include <algorithm>
#include <cmath>
#include <string>

#include "cast/launch/CastButton.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "missions/mailbox/MessageController.h"
#include "pets/island/PetView.h"
#include "pets/records/PetStatus.h"
#include "prestige/reset/OmniraGui.h"
#include "shell/ads/AdManager.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"

// The sixteen seconds before the first cards, and the pets that dance around them.
namespace omnira {
namespace {

// The wobble covers characters 17 to 22, six letters. They are positions within the text of
// SandsOfTimeText, so another wording needs other numbers.
constexpr int SandsCharacters = 23, FirstWobbler = 17;
constexpr float PetSquare = 80;
// Tries 0 to 9 ask for a spot clear of forbidden areas and other pets, tries 10 to 19 only for one
// clear of forbidden areas.
constexpr int TriesToPlace = 20, TriesToStandAlone = 10;

// A letter that swims up and down, and glows.
struct Wobbler {
  int Character;
  float QuarterSeconds, Height, Phase;

  // Worked out from the elapsed time alone, so no error adds up over the frames. With
  // QuarterSeconds 0.3 the letter is farthest out at 0.3 and has finished a full swing at 1.2
  // seconds.
  TextBlock::Stray After(float seconds) const {
    const float time = seconds + Phase;
    // A triangle wave that repeats each second whatever QuarterSeconds is: 0 at time 0, 1 at 0.5,
    // 0 again at 1.
    const float glow = 1 - std::abs(std::fmod(2 * time, 2.0f) - 1);
    return {Character,
            {0, Height * std::sin(time / QuarterSeconds * Pi / 2)},
            Lerp(Color(), Color::Hex(0xFFD93B), glow)};
  }
};

}  // namespace

Routine OmniraGui::FancyReveal() {
  tween::FadeTo(Darkener.Get(), 1, 1.5f);
  if (ThePlayer::Get()->GetOmniras() == 0) AdManager::Get()->AttribFirstOmnira();
  tween::VolumeTo(Jukebox::Get()->DroneSource.Get(), 0, 3);
  MessageController::Get()->HideMailbox();
  CastButton::Get()->HideCast();
  co_await Seconds{2};

  ShowSandsOfTime();
  co_await Seconds{0.2};
  Jukebox::Get()->CueOmnira();
  Jukebox::Get()->MusicSource->SetVolume(0);
  // InQuint holds the music back: halfway through, the volume is about 0.02. It reaches 0.6 some
  // 1.3 seconds after the cards are dealt.
  tween::VolumeTo(Jukebox::Get()->MusicSource.Get(), 0.6f, 15).With(Ease::InQuint);
  co_await Seconds{7.8};

  ShowAnew();
  co_await Seconds{5.3};
  Flasher::Get()->RequestFlash({}, 0.5f, 0.1f, 0.8f);
  co_await Seconds{0.6};

  // The loop in WobbleLastWord can't outlast this, as it runs only while SandsGroup is active.
  for (SceneObject* part : {&AnewGroup->Object(), &CheekyShiftBlocker->Object(), &SandsGroup->Object()})
    part->SetActive(false);
  RevealCards();
  Heavens->SetActive(true);
  co_await ShowPets();
}

void OmniraGui::ShowSandsOfTime() {
  Glimpse(*SandsGroup, {.In = 1, .GoesAt = 6, .Out = 1});
  tween::MoveLocalYTo(&SandsGroup->Object(), 100, 5).With(Ease::Linear);
  TypeOut(*SandsOfTimeText, 4);
  Start(WobbleLastWord());
  tween::TurnBy(Hourglass.Get(), 180, 1.6f).With(Ease::InOutBack).Delay(3.4f);
  // Complete after 7 + 1 = 8 seconds, just when FancyReveal has waited 0.2 + 7.8 and calls
  // ShowAnew.
  tween::FadeTo(CheekyShiftBlocker.Get(), 1, 1).Delay(7);
}

Routine OmniraGui::WobbleLastWord() {
  Random& random = Random::Looks();
  std::vector<Wobbler> letters;
  for (int character = FirstWobbler; character < SandsCharacters; ++character) {
    const float quarter = random.Range(0.2f, 0.5f);
    // The phase may fall anywhere in the four quarters of the letter's own swing, so the letters
    // don't move in step.
    letters.push_back({character, quarter, random.Range(2.0f, 7.0f), random.Range(0.0f, 4 * quarter)});
    Log::Info("rd is " + PlainText(letters.back().Phase));
  }
  for (float passed = 0; SandsGroup->Object().ActiveSelf(); passed += Time::Delta()) {
    auto& strays = SandsOfTimeText->Block.Strays;
    strays.clear();
    for (const Wobbler& letter : letters) strays.push_back(letter.After(passed));
    co_await NextFrame{};
  }
}

void OmniraGui::ShowAnew() {
  Glimpse(*AnewGroup, {.In = 1, .GoesAt = 5.5f, .Out = 0.5f});
  // Still growing when FancyReveal switches the group off after 5.3 + 0.6 seconds.
  tween::ScaleTo(&AnewGroup->Object(), 1.15f, 8);
  TypeOut(*AnewText, 3);
  Dawn->SetLocalScale(0.2f);
  tween::ScaleTo(Dawn.Get(), 1, 5).With(Ease::InOutSine);
}

Routine OmniraGui::ShowPets() {
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    if (!status->Discovered || !FindOwned(Database::Get()->PetLookup, name)) continue;
    PetView& pab = *Layouts::Make("DancingPab", PabParentHolder.Get()).Find<PetView>();
    pab.Show(name);
    // Placed before it joins the list, so it is measured only against pets that already have a
    // spot.
    PalcePab(pab);
    dancingPabs_.push_back(&pab);
  }
  // Who stands lower stands in front.
  std::ranges::sort(dancingPabs_, {}, [](const auto& pab) { return pab->Object().LocalPosition().Y; });
  // Each pet put first pushes the earlier ones back: heights 10, 50 and 90 end up as 90, 50, 10,
  // with the lowest last.
  for (const Ref<PetView>& pab : dancingPabs_) pab->Object().SetSiblingIndex(0);
  co_await NextFrame{};
  for (const Ref<PetView>& pab : dancingPabs_) pab->Buddy()->PlayDance();
}

void OmniraGui::OnStep() {
  if (!DeveloperKeys::Pressed(Key{'l'})) return;
  for (const Ref<PetView>& pab : dancingPabs_) PalcePab(*pab);
}

void OmniraGui::PalcePab(PetView& pab) {
  Random& random = Random::Looks();
  const Vec3 topLeft = WorldTL->Position(), bottomRight = WorldBR->Position();
  for (int tries = 0; tries < TriesToPlace; ++tries) {
    pab.Object().SetPosition({random.Range(topLeft.X, bottomRight.X - 0.2f),
                              random.Range(bottomRight.Y + 0.5f, topLeft.Y - 0.1f)});
    const Vec2 spot = pab.Object().LocalPosition().Flat();
    if (IsFree(spot) && (tries >= TriesToStandAlone || !MeetsAnotherPet(pab, spot)))
      return Log::Info("placed after " + std::to_string(tries) + " tests");
  }
  Log::Info("giving up after attempts " + std::to_string(TriesToPlace));
  // The front row is never forbidden.
  pab.Object().SetPosition({pab.Object().Position().X, bottomRight.Y + 0.5f});
}

bool OmniraGui::IsFree(Vec2 spot) const {
  // Local positions are compared directly, so the pets and the forbidden areas must share one
  // origin and scale.
  return std::ranges::none_of(PetPlacementForbiddenWrecks, [spot](const Ref<Rectangle>& area) {
    return rectOverlaps(spot, area->LocalPosition().Flat(), area->Size());
  });
}

bool OmniraGui::MeetsAnotherPet(const PetView& pab, Vec2 spot) const {
  // The pet itself is left out, because it is already in the list when OnStep places it again.
  return std::ranges::any_of(dancingPabs_, [&](const Ref<PetView>& other) {
    return other != &pab &&
           rectOverlaps(spot, other->Object().LocalPosition().Flat(), {PetSquare, PetSquare});
  });
}

bool OmniraGui::rectOverlaps(Vec2 pet, Vec2 middle, Vec2 size) {
  // For two pets 50 apart the edges lie at 10 and 90, and 10 < 40 counts as within. At 80 apart
  // the near edge lies at 40, so touching doesn't count.
  const auto hasEdgeWithin = [](float away, float length) {
    return std::abs(away - PetSquare / 2) < length / 2 || std::abs(away + PetSquare / 2) < length / 2;
  };
  return hasEdgeWithin(pet.X - middle.X, size.X) && hasEdgeWithin(pet.Y - middle.Y, size.Y);
}

}  // namespace omnira
