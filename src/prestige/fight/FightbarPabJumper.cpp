/*
 * Places the pets of a fight in centered rows and plays their jumps. Enter comes first and shows
 * the pet. Jump then moves the pet's view alone, so its place in the row is kept, while coins are
 * thrown toward the ring and a note with the income rises.
 */
#include "prestige/fight/FightbarPabJumper.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "foundation/NumberTexts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Floating.h"

namespace omnira {
namespace {

constexpr float StageWidth = 720, StageDepth = 130, RoomForOne = 160;

int RowsFor(int pets) {
  return pets <= 5 ? 1 : pets <= 16 ? 2 : 3;
}

}  // namespace

// Each row is centered by the pets it really holds. With 7 pets there are 2 rows of up to 4, and
// place 5 is the middle one of the 3 in the second row, so its x is 0. `pets` must be at least 1,
// or `columns` is zero and divides `place`.
void FightbarPabJumper::Enter(const std::string& petName, int place, int pets) {
  const int rows = RowsFor(pets), columns = (pets + rows - 1) / rows;
  const int row = place / columns, inRow = std::min(columns, pets - row * columns);
  const float room = std::min(RoomForOne, StageWidth / float(columns));
  Object().SetLocalPosition({room * (float(place % columns) - float(inRow - 1) / 2),
                             StageDepth * (0.5f - (float(row) + 0.5f) / float(rows)) * 1.4f});
  // Up to 5 columns stay at full size; 6 columns leave a room of 120 and give 0.9.
  Object().SetLocalScale(std::min(1.0f, 1.2f * room / RoomForOne));

  PetName = petName;
  viz->Show(petName);
  PopUp(viz->Object(), 0.2f);
}

void FightbarPabJumper::Jump(SceneObject& ring, double income) {
  SceneObject* pet = &viz->Object();
  tween::ScaleTo(pet, {1, 0.9f, 1}, 0.2f);
  tween::ScaleTo(pet, {1, 1.2f, 1}, 0.2f).Delay(0.2f);
  tween::ScaleTo(pet, 1, 0.2f).Delay(0.4f);
  tween::MoveLocalYTo(pet, 40, 0.2f).Delay(0.2f).With(Ease::OutSine);
  tween::MoveLocalYTo(pet, 0, 0.2f).Delay(0.4f).With(Ease::InSine);
  ThrowCoins(ring);
  ShowIncome(income);
}

void FightbarPabJumper::ThrowCoins(SceneObject& ring) {
  SceneObject& coins = CollectParticles->Object();
  const Vec3 way = ring.Position() - coins.Position();
  coins.SetLocalRotation(std::atan2(-way.X, way.Y) * DegreesPerRadian - 10);
  CollectParticles->Home = &ring;
  CollectParticles->Rate = 15;
  // The timer of an earlier jump would otherwise stop the coins of this one too soon.
  throwing_.Kill();
  throwing_ = tween::Wait(this, 0.5f).OnEnd({this, [this] { CollectParticles->Rate = 0; }});
}

void FightbarPabJumper::ShowIncome(double income) {
  Jukebox::Get()->PlayIncome();
  SceneObject& note = Layouts::Make("FightIncome", &Object());
  auto* words = &note.Get<Label>();
  words->SetText("<style=Gold>" + Helpers::StringFormatBigNumber(income, true));
  const float start = note.LocalPosition().Y;
  tween::MoveLocalYTo(&note, start + 100, 1.5f);
  constexpr float Scale = 1.5f;
  note.Get<Floating>().FullScale = Scale;
  note.SetLocalScale(0.8f);
  // The longest of the note's tweens, so the note is destroyed only after it has risen and faded.
  tween::ScaleTo(&note, Scale, 2).With(Ease::OutElastic).OnEnd({&note, &SceneObject::Destroy});
  Glimpse(*words, {.In = 0.3f, .GoesAt = 0.8f, .Out = 0.5f});
}

}  // namespace omnira
