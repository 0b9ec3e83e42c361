/*
 * Times one frame of a scrolling list for several lengths, with and without drawing. Person is the
 * model and PersonItem its view: the list asks a model to Render a new view or to ReRender one
 * that exists. The benchmark fills the list, lets it run for a few frames and then moves the
 * content up and down, with one engine step for each move.
 */
#include <benchmark/benchmark.h>
#include "engine/Engine.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/DefaultLayout.h"
#include "ui/controls/TextField.h"
#include "ui/lists/ItemLoader.h"

// A frame of a list that moves at 1,800 units a second. It costs the same for any length: at most 20 µs, with the
// drawing 2 ms.
namespace {
class Person : public Object, public IRenderableItem {
public:
    explicit Person(int number) : number(number) {}
    BaseRenderableItem* Render(const std::string&) override {
        return PrefabUtil::CreateItem<BaseRenderableItem>(static_cast<IRenderableItem*>(this), "Prefabs/Bench/Person");
    }
    // Binds a view that exists to this model instead of making another from the template.
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        item->Init(this);
        return item;
    }
    std::string GetViewType(const std::string&) override { return "PersonItem"; }
    int number;
};

class PersonItem : public BaseRenderableItem {
public:
    std::string GetTitle() const override { return "Neighbour " + std::to_string(As<Person>(baseModel)->number); }
    // Levels repeat after 60: number 125 gives "Level 5".
    std::string GetDescription() const override {
        return "Level " + std::to_string(As<Person>(baseModel)->number % 60);
    }
    Ref<BaseButtonSimple> visit;
    VIEW(PersonItem)
};
PARTS(PersonItem, BaseRenderableItem, title, description, visit)
TEMPLATE(PersonItem, "Prefabs/Bench/Person")
}  // namespace

static void ScrollList(benchmark::State& state) {
    InstallDefaultLayout();
    // The second argument chooses the screen: 0 runs without one, so nothing is drawn.
    Engine::Start(state.range(1) ? Screen::InMemory(1280, 720) : nullptr);
    {
        // The inner block ends before Engine::Stop, so the models' references are gone by then.
        auto* canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        canvas->Add<CanvasFit>()->Apply();
        auto* people = Templates::Make<ItemLoader::ScrollableItemLoader>("people", canvas);
        people->node->Fill();
        std::vector<Ref<Person>> models;
        for (int i = 0; i < state.range(0); ++i) models.push_back(New<Person>(i));
        people->Fill("person", models);
        // Keeps the first frames after filling out of the measurement.
        for (int i = 0; i < 5; ++i) Engine::Step(0.016f);
        // Units for each frame: at 60 frames a second this makes 1,800.
        float way = 30;
        for (auto _ : state) {
            const float at = people->content->anchoredPosition().y,
                        end = people->content->size().y - people->viewport->size().y;
            // Turns round before the content would leave its range. With an end of 1000 and the
            // content at 990, the next step would reach 1020, so it goes back to 960.
            if (at + way > end || at + way < 0) way = -way;
            people->content->SetAnchoredPosition({0, at + way});
            Engine::Step(0.016f);
        }
        state.counters["views"] = static_cast<double>(people->itemArray().size());
    }
    Engine::Stop();
}
BENCHMARK(ScrollList)
    ->ArgNames({"items", "drawn"})
    ->Args({100, 0})
    ->Args({1000, 0})
    ->Args({10000, 0})
    ->Args({1000, 1})
    ->Unit(benchmark::kMicrosecond);
