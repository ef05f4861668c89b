/*
 * Checks what SceneDrawer hands to a painter: the order of the widgets, their fading, clipping,
 * filling and places. NotingPainter writes down each call instead of drawing. AddPlain builds the
 * rectangles, Draw runs the drawer once over the scene as it stands and returns the notes, and
 * Reds reduces them to the order of drawing. The last test does without a painter and converts
 * between window pixels and canvas units.
 */
#include "engine/scene/CopyLooks.h"
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/OwnSorting.h"
#include "engine/world/Painter.h"
#include "engine/world/SceneDrawer.h"

namespace engine {
namespace {

struct NotingPainter : Painter {
  struct Note {
    float Red, Alpha;
    Rect Box;
    std::optional<Rect> Clip;
  };
  std::vector<Note> Notes;
  // The clip set last. Each note copies it, so a note tells which clip was in force when its
  // vertices came.
  std::optional<Rect> Clip;

  Vec2 WindowSize() const override { return Input::WindowSize(); }
  void SetClip(std::optional<Rect> clip) override { Clip = clip; }
  void Draw(int, Blend, std::span<const Vertex> vertices, std::span<const std::uint16_t>) override {
    // Starts from the first vertex, so a call without vertices is not allowed here.
    Rect box{vertices[0].Place, vertices[0].Place};
    for (const Vertex& vertex : vertices) {
      box.Min = {std::min(box.Min.X, vertex.Place.X), std::min(box.Min.Y, vertex.Place.Y)};
      box.Max = {std::max(box.Max.X, vertex.Place.X), std::max(box.Max.Y, vertex.Place.Y)};
    }
    Notes.push_back({vertices[0].Tint.R, vertices[0].Tint.A, box, Clip});
  }
};

}  // namespace

class CanvasDrawingTest : public CanvasFixture {
 protected:
  // Plain rectangles are told apart by their red.
  SceneObject& AddPlain(float red, SceneObject* parent) {
    SceneObject& object = AddWidget("Plain", {{0, 0}, {100, 50}}, parent);
    object.Add<Image>().SetColor({red, 0, 0, 1});
    return object;
  }
  static std::vector<NotingPainter::Note> Draw() {
    NotingPainter painter;
    SceneDrawer::Draw(painter);
    return painter.Notes;
  }
  static std::vector<float> Reds() {
    std::vector<float> reds;
    for (const auto& note : Draw()) reds.push_back(note.Red);
    return reds;
  }
};

TEST_F(CanvasDrawingTest, FollowsTheTreeAndTheSortingOfCanvases) {
  SceneObject& back = AddPlain(0.1f, &Sheet);
  AddPlain(0.2f, &back);
  AddPlain(0.3f, &Sheet);
  Canvas& below = Canvas::Create("Below", CanvasSize);
  // A canvas of lower order is drawn first, although it was created last.
  below.Place.Order = -1;
  AddPlain(0, &below.Object());
  EXPECT_EQ(Reds(), (std::vector<float>{0, 0.1f, 0.2f, 0.3f}));

  // Takes "back" and its child out of the sheet's own order 0 and puts them behind it in the
  // sequence: 0.3 now comes before 0.1 and 0.2.
  back.Add<OwnSorting>(Sorting(Sorting::Canvases, 1));
  EXPECT_EQ(Reds(), (std::vector<float>{0, 0.3f, 0.1f, 0.2f}));
  back.SetActive(false);
  EXPECT_EQ(Reds(), (std::vector<float>{0, 0.3f}));
}

TEST_F(CanvasDrawingTest, FadesGroupsAndClipsMasks) {
  // Only the width doubles, so a canvas unit stays one pixel and the canvas sits in the middle,
  // around (888, 789.5).
  Input::ResizeWindow({888 * 2, 1579});  // room to spare at both sides
  SceneObject& window = AddWidget("Window", {{-10, -10}, {50, 20}});
  window.Add<Mask>();
  window.Add<CanvasGroup>().SetAlpha(0.5f);
  SceneObject& first = AddPlain(0.1f, &window);
  first.Add<CanvasGroup>().SetAlpha(0.5f);
  auto notes = Draw();
  ASSERT_EQ(notes.size(), 1u);
  // The groups multiply: 0.5 of the window times 0.5 of its child.
  EXPECT_FLOAT_EQ(notes[0].Alpha, 0.25f);
  const Vec2 middle{888, 789.5f};
  EXPECT_NEAR(notes[0].Clip->Min.X, middle.X - 10, 0.01);
  EXPECT_NEAR(notes[0].Clip->Max.Y, middle.Y + 20, 0.01);
  // The window reaches from -10 to 50, so its middle is at 20, and the child's box starts there.
  // The mask cuts at the window's own edges, -10 and 20.
  EXPECT_NEAR(notes[0].Box.Min.X, middle.X + 20, 0.01) << "from the middle of its window";

  first.Find<CanvasGroup>()->IgnoresGroupsAbove = true;
  EXPECT_FLOAT_EQ(Draw()[0].Alpha, 0.5f);
}

TEST_F(CanvasDrawingTest, FillsImages) {
  auto& image = *AddPlain(1, &Sheet).Find<Image>();
  // The image's box begins at the middle of the canvas. Taking half the canvas away gives places
  // within the image, from (0, 0) to (100, 50).
  const Vec2 corner = CanvasSize * 0.5f;
  const auto filled = [&](Fill way, float amount) {
    image.Fills = way;
    image.SetFillAmount(amount);
    const auto notes = Draw();
    return notes.empty() ? Rect() : Rect{notes[0].Box.Min - corner, notes[0].Box.Max - corner};
  };
  const auto isNear = [](const Rect& a, const Rect& b) {
    return (a.Min - b.Min).Length() < 0.01f && (a.Max - b.Max).Length() < 0.01f;
  };
  EXPECT_TRUE(isNear(filled(Fill::Right, 0.25f), {{0, 0}, {25, 50}}));
  EXPECT_TRUE(isNear(filled(Fill::Left, 0.25f), {{75, 0}, {100, 50}}));
  EXPECT_TRUE(isNear(filled(Fill::Up, 0.5f), {{0, 0}, {100, 25}}));
  // A turn starts at the middle of the top edge, so a clockwise quarter covers the upper right
  // quarter, and half a turn the other way covers the left half.
  EXPECT_TRUE(isNear(filled(Fill::Clockwise, 0.25f), {{50, 25}, {100, 50}}));
  EXPECT_TRUE(isNear(filled(Fill::CounterClockwise, 0.5f), {{0, 0}, {50, 50}}));
  // Amounts are held between 0 and 1: 7 fills the whole image, and -1 draws nothing, which the
  // helper returns as an empty Rect.
  EXPECT_TRUE(isNear(filled(Fill::Clockwise, 7), {{0, 0}, {100, 50}}));
  EXPECT_EQ(filled(Fill::Down, -1), Rect());
}

TEST_F(CanvasDrawingTest, CopiesLookTheSame) {
  SceneObject& original = AddPlain(0.5f, &Sheet);
  AddWidget("Words", {{0, 0}, {300, 60}}, &original).Add<Label>().SetText("Driftwood");
  const auto alone = Draw();
  SceneObject& copy = CopyLooks(original, &Sheet);
  // With the original hidden, the second drawing shows the copy by itself and can be compared note
  // by note with the first.
  original.SetActive(false);
  Frames(1);
  const auto copied = Draw();
  ASSERT_EQ(copied.size(), alone.size());
  for (std::size_t i = 0; i < alone.size(); ++i) EXPECT_EQ(copied[i].Box, alone[i].Box);
  EXPECT_EQ(copy.Child("Words")->Find<Label>()->Text(), "Driftwood");
}

TEST_F(CanvasDrawingTest, AWidgetFollowsWhatAnotherViewShows) {
  Input::ResizeWindow({500, 3000});
  SceneObject& ring = AddWidget("Ring", {{0, 0}, {10, 10}});
  const Canvas& canvas = *Canvas::Above(ring);
  const Vec2 pixel{100, 2000};
  ring.SetPosition(canvas.FromWindow(pixel));
  const Vec2 back = canvas.ToWindow(ring.Position());
  EXPECT_NEAR(back.X, pixel.X, 0.01);
  EXPECT_NEAR(back.Y, pixel.Y, 0.01);
  const Vec2 units = ring.Find<Rectangle>()->AnchoredPosition();
  // In this narrow window the width sets the scale: 888 units on 500 pixels. Pixel 100 is 150 left
  // of the middle, which makes -266.4 units.
  EXPECT_NEAR(units.X, (100 - 250) * 888.0 / 500, 0.01);
}

}  // namespace engine
