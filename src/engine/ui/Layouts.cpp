/*
 * Turns the screen files into templates and builds trees of widgets from them. The library keeps
 * templates as written and expands one when it is first asked for. Layouts::Make creates the root
 * widget and gives it an Origin, which builds the parts below and remembers the expanded lines and
 * their widgets. When a text is read again, the expansions are dropped, and the Origins in the
 * scenes compare old lines with new ones and apply changed words to living widgets.
 */
#include "engine/ui/Layouts.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <memory>
#include <utility>

#include "engine/scene/Assembly.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Folders.h"
#include "engine/store/ReadFile.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/LayoutWords.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

using Whole = std::shared_ptr<const LayoutLine>;

// The templates of all files, as they are written and with what they are made of put in.
class Library {
 public:
  static Library& Get() {
    static Library all = ReadAll();
    return all;
  }

  static Library ReadAll() {
    Library library;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Data() + "/screens")) {
      if (entry.path().extension() != ".screen") continue;
      library.Read(ReadFile(entry.path()), entry.path().filename());
    }
    return library;
  }

  // Parsing comes first, so a text that ReadLayout rejects leaves both maps untouched. Then the
  // file's old templates go, or a second reading would find its own names taken.
  void Read(std::string_view text, const std::string& file) {
    const std::vector<LayoutLine> lines = ReadLayout(text, file);
    whole_.clear();
    std::erase_if(written_, [&](const auto& each) { return each.second.File == file; });
    for (const LayoutLine& line : lines) {
      if (line.Name.empty()) throw LayoutError(line, "a template needs a name");
      const auto [there, isNew] = written_.try_emplace(line.Name, Template{file, line});
      if (!isNew) throw LayoutError(line, "there is another one in " + there->second.File);
    }
  }

  bool Has(std::string_view name) const { return written_.contains(name); }
  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    for (const auto& [name, written] : written_) names.push_back(name);
    return names;
  }

  Whole Find(std::string_view name) {
    const auto known = whole_.find(name);
    if (known != whole_.end()) return known->second;
    const LayoutLine use{.Kind = std::string(name)};
    if (!Has(name)) throw LayoutError(use, "there is no layout \"" + use.Kind + '"');
    // The right side runs first, so an expansion that throws leaves no empty entry behind. Sharing
    // lets an Origin keep its lines after Read has cleared the map.
    return whole_[use.Kind] = std::make_shared<LayoutLine>(PutIn(use, 0));
  }

 private:
  struct Template {
    std::string File;
    LayoutLine Line;
  };

  // The line with its template in place of that template's name.
  LayoutLine PutIn(const LayoutLine& use, int depth) const {
    // Templates within templates and parts within parts both count. Without the limit, a template
    // that contains itself would recurse until the stack ran out.
    constexpr int Deepest = 50;
    if (depth > Deepest) throw LayoutError(use, "is made of itself");
    const auto found = written_.find(use.Kind);
    LayoutLine whole = use;
    whole.Parts.clear();
    if (found != written_.end()) {
      // If "Buy" is a template written as a "button", a use of "Buy" comes back with the kind
      // "button": the recursion ends at a kind that no template is named after.
      whole = PutIn(found->second.Line, depth + 1);
      if (!use.Where.empty()) whole.Where = use.Where;
      if (LayoutClass::Find(use.Kind)) AddClass(use.Kind, whole);
      Add(use, whole);
    }
    for (const LayoutLine& part : use.Parts) {
      if (part.Kind.front() != '.') {
        whole.Parts.push_back(PutIn(part, depth + 1));
        continue;
      }
      // A kind such as ".Title" adds no part but changes the first one named Title among those put
      // in so far, from the template or from earlier lines of this use.
      LayoutLine* changed = FindPart(whole, std::string_view(part.Kind).substr(1));
      if (!changed) throw LayoutError(part, "there is no such part above");
      Add(part, *changed);
      for (const LayoutLine& added : part.Parts) changed->Parts.push_back(PutIn(added, depth + 1));
    }
    return whole;
  }

  // Once, also if the template is named after it and says so too.
  static void AddClass(const std::string& name, LayoutLine& whole) {
    if (std::ranges::count(whole.Classes, name) == 0) whole.Classes.push_back(name);
  }

  // The use's words go behind the template's, so they are applied later. Hiding adds up: a use can
  // hide what its template shows, but can't show what that hides.
  static void Add(const LayoutLine& use, LayoutLine& whole) {
    if (!use.Name.empty()) whole.Name = use.Name;
    whole.IsHidden |= use.IsHidden;
    for (const std::string& name : use.Classes) AddClass(name, whole);
    whole.Words.insert(whole.Words.end(), use.Words.begin(), use.Words.end());
  }

  static LayoutLine* FindPart(LayoutLine& whole, std::string_view name) {
    for (LayoutLine& part : whole.Parts) {
      if (part.Name == name) return &part;
      if (LayoutLine* found = FindPart(part, name)) return found;
    }
    return nullptr;
  }

  std::map<std::string, Template, std::less<>> written_;
  // Read empties this completely, since a template can be made of one from another file.
  std::map<std::string, Whole, std::less<>> whole_;
};

// A line comes before its parts, the order in which Build fills widgets_, so one index stands for
// the same widget in both.
void ListLines(const LayoutLine& line, std::vector<const LayoutLine*>& lines) {
  lines.push_back(&line);
  for (const LayoutLine& part : line.Parts) ListLines(part, lines);
}

// Remembers what its widget was made from.
class Origin : public Component {
 public:
  Origin(std::string name, Whole made) : name_(std::move(name)), made_(std::move(made)) {}

  void Build(SceneObject& widget, const LayoutLine& line) {
    widgets_.push_back(&widget);
    widget.Add<Rectangle>();
    for (const std::string& name : line.Classes) {
      const auto add = LayoutClass::Find(name);
      if (!add) throw LayoutError(line, "there is no class \"" + name + '"');
      add(widget);
    }
    AddKind(widget, line);
    // The parts have to exist before the words are applied, because a word about a text can be
    // meant for one below.
    for (const LayoutLine& part : line.Parts) Build(SceneObject::Create(part.Name, &widget), part);
    ApplyWords(widget, line);
    for (const auto& each : widget.Components()) {
      Component& component = *each;
      try {
        WidgetField::FillAll(component);
      } catch (const std::runtime_error& error) {
        throw LayoutError(line, LayoutClass::NameOf(typeid(component)) + ": " + error.what());
      }
    }
    if (line.IsHidden) widget.SetActive(false);
  }

  void FollowChanges() {
    if (!Library::Get().Has(name_)) return;
    const Whole now = Library::Get().Find(name_);
    std::vector<const LayoutLine*> before, after;
    ListLines(*made_, before);
    ListLines(*now, after);
    // Words are left out because they can be applied to the widget that is there.
    const auto isSameWidget = [](const LayoutLine* a, const LayoutLine* b) {
      return a->Kind == b->Kind && a->Name == b->Name && a->Classes == b->Classes;
    };
    if (!std::ranges::equal(before, after, isSameWidget)) {
      // made_ stays as it was, so the next reading is still compared with what the widgets were
      // built from.
      return Log::Info(name_ + " has other widgets now: start the scene again to see them");
    }
    for (std::size_t i = 0; i < after.size(); ++i) {
      if (widgets_[i] && before[i]->Words != after[i]->Words) ApplyWords(*widgets_[i], *after[i]);
    }
    made_ = now;
  }

 private:
  std::string name_;
  Whole made_;
  std::vector<Ref<SceneObject>> widgets_;  // in the order of the lines
};

void FollowChanges() {
  for (Origin* origin : Scenes::AllComponents<Origin>()) origin->FollowChanges();
}

}  // namespace

SceneObject& Layouts::Make(std::string_view name, SceneObject* parent) {
  const Whole whole = Library::Get().Find(name);
  const Assembly assembly;
  SceneObject& widget = SceneObject::Create(whole->Name, parent);
  // An error halfway destroys the unfinished widget before it goes on to the caller.
  try {
    widget.Add<Origin>(std::string(name), whole).Build(widget, *whole);
  } catch (...) {
    widget.Destroy();
    throw;
  }
  return widget;
}

bool Layouts::Has(std::string_view name) {
  return Library::Get().Has(name);
}

std::vector<std::string> Layouts::Names() {
  return Library::Get().Names();
}

// A new library is filled before it replaces the old one, so a file that can't be read leaves the
// old templates in use. Errors end in the log here, while Read passes them on.
void Layouts::ReadAgain() {
  try {
    Library::Get() = Library::ReadAll();
    FollowChanges();
  } catch (const std::exception& error) {
    Log::Error(error.what());
  }
}

void Layouts::Read(std::string_view text, const std::string& file) {
  Library::Get().Read(text, file);
  FollowChanges();
}

}  // namespace engine
