/*
 * Turns JSON descriptions into trees of nodes and copies such trees. Load reads a file, Expand
 * resolves its "like" keys, and BuildNode makes the children first, then the components, whose
 * parts Fill looks up by name among the nodes below. Loaded keeps the result for each path,
 * failures included. ViewCopier clones a tree in passes that communicate through the _copy pointer
 * of each original node, so these must be cleared before the next copy.
 */
#include "engine/scene/Templates.h"
#include <map>
#include <set>
#include <stdexcept>
#include "engine/platform/Files.h"
#include "engine/scene/Parts.h"

// Cuts the class name out of a function signature that must contain "T = ": "[T = (anonymous
// namespace)::Row]" gives "Row". Named namespaces stay in the result.
std::string_view ShortTypeName(std::string_view type) {
    type.remove_prefix(type.find("T = ") + 4);
    type = type.substr(0, type.find_first_of("];"));
    constexpr std::string_view unnamed = "(anonymous namespace)::";
    const size_t at = type.rfind(unnamed);
    return at == type.npos ? type : type.substr(at + unnamed.size());
}

static double Number(const Value& value) {
    if (auto* i = value.As<int>()) return *i;
    if (auto* d = value.As<double>()) return *d;
    if (auto* f = value.As<float>()) return *f;
    throw DataError("want a number, got " + value.ToJson());
}

static std::vector<float> Numbers(const Value& value, size_t count) {
    std::vector<float> numbers;
    if (auto* list = value.As<Value::List>())
        for (auto& one : *list) numbers.push_back(static_cast<float>(Number(one)));
    // A value that is no list leaves the numbers empty, so it fails here too.
    if (numbers.size() != count) throw DataError("want " + std::to_string(count) + " numbers, got " + value.ToJson());
    return numbers;
}

void ReadSetting(float& place, const Value& value) { place = static_cast<float>(Number(value)); }
void ReadSetting(Vec2& place, const Value& value) {
    if (!value.As<Value::List>()) {
        // One number serves both axes: "scale": 2 means {2, 2}.
        place.x = place.y = static_cast<float>(Number(value));
        return;
    }
    auto n = Numbers(value, 2);
    place = {n[0], n[1]};
}
void ReadSetting(Rect& place, const Value& value) {
    auto n = Numbers(value, 4);
    place = {n[0], n[1], n[2], n[3]};
}
void ReadSetting(Color& place, const Value& value) {
    auto* text = value.As<std::string>();
    if (!text || !Color::Parse("#" + *text, &place))
        throw DataError("want a colour like F6B22E, got " + value.ToJson());
}
// Finds the text's place in a comma separated list, with exact spelling: in "Free, Elastic,
// Clamped", "Elastic" is 1. Values that aren't text skip the loop and throw.
int EnumIndex(const char* names, const Value& value) {
    auto* text = value.As<std::string>();
    std::string_view left = names;
    for (int i = 0; text && !left.empty(); ++i) {
        size_t end = std::min(left.find(','), left.size());
        if (left.substr(0, end) == *text) return i;
        // After the last name nothing is left to find, and the smaller size then empties the rest,
        // which ends the loop.
        left.remove_prefix(std::min(left.size(), left.find_first_not_of(", ", end)));
    }
    throw DataError(std::string("want one of ") + names + ", got " + value.ToJson());
}

// Walks the names and the entries of own in step, so both need the same order and count. Entries
// without a place are markers: a role holds for the next part alone, while the optional marker
// holds for all parts after it in this call.
void PartList::AddParts(const char* names, const Part* own, size_t count) {
    bool optional = false;
    PartRole role = PartRole::None;
    for (size_t i = 0; i < count; ++i) {
        while (*names == ' ' || *names == ',') ++names;
        const char* end = names;
        while (*end && *end != ',') ++end;
        if (own[i].place) {
            parts.push_back(own[i]);
            parts.back().name = {names, static_cast<size_t>(end - names)};
            parts.back().optional = optional;
            parts.back().role = std::exchange(role, PartRole::None);
        } else if (own[i].role != PartRole::None) role = own[i].role;
        else optional = true;
        names = end;
    }
}

namespace {
using Claimed = std::set<const SceneObject*>;

// Looks at all direct children before it goes below the first of them, then finishes each branch
// before the next. The root itself is never a match, and claimed nodes are passed over, though
// their children are still searched.
SceneObject* FindNode(const SceneObject& root, std::string_view name, std::string_view type, const Claimed& claimed) {
    for (auto& child : root.children())
        if (child->name == name && !claimed.count(child.get()) && (type == "SceneObject" || child->Find(type)))
            return child.get();
    for (auto& child : root.children())
        if (auto* found = FindNode(*child, name, type, claimed)) return found;
    return nullptr;
}

// _model -> model
std::string PartName(const Part& part) { return std::string(part.name.substr(part.name.starts_with('_'))); }

// Gives a component its settings and parts, and makes the parts that are missing.
void Fill(Component& component, const Value& description, Claimed& claimed, int depth = 0) {
    // Only parts made on the way add to the depth. A class that needs a missing part of its own
    // class would otherwise make nodes without end.
    if (depth > 20) throw DataError(std::string(component.viewClass().name) + " has itself as a part");
    for (const Part& part : component.viewClass().parts(component)) {
        const std::string name = PartName(part);
        void* place = part.of(component);
        if (part.read) {
            // A setting that the description doesn't mention keeps the value the component was
            // made with.
            const Value* value = description.Find(name);
            try {
                if (value) part.read(place, *value);
            } catch (const DataError& fault) {
                throw DataError(name + ": " + fault.what());
            }
            continue;
        }
        const std::string_view type = part.wanted();
        // A list goes on until no free node of that name and type is left; other parts stop at the
        // first. Claiming keeps a second part of the same name from getting the same node.
        while (auto* node = FindNode(*component.node, name, type, claimed)) {
            claimed.insert(node);
            part.set(place, 0, type == "SceneObject" ? static_cast<Object*>(node) : node->Find(type));
            if (!part.list) break;
        }
        // Lists may stay empty, and a place that already holds something is left as it is.
        if (part.optional || part.list || part.get(place, 0)) continue;
        // The template would show its own node as well, which nobody fills.
        if (type != "SceneObject" && FindNode(*component.node, name, "SceneObject", claimed))
            throw DataError(name + ": want a " + std::string(type));
        auto* made = component.node->AddChild(New<SceneObject>(name));
        claimed.insert(made);
        if (type == "SceneObject") {
            part.set(place, 0, made);
            continue;
        }
        const ViewClass* wanted = ViewClass::Find(type);
        if (!wanted)
            throw DataError(std::string(component.viewClass().name) + "." + name + ": no view class " +
                            std::string(type));
        Component* child = made->Add(*wanted);
        // The made part gets an empty description: its settings stay at their defaults, and its
        // own missing parts are made in turn.
        Fill(*child, {}, claimed, depth + 1);
        part.set(place, 0, child);
    }
}

void FillNode(SceneObject& node, const Value& description) {
    // The description must be a map, which BuildNode has checked. Keys that aren't handled here
    // are passed over, since they may be settings of a component.
    for (auto& [key, value] : *description.As<Value::Map>()) try {
            Vec2 pair;
            Rect four;
            if (key == "position") {
                ReadSetting(pair, value);
                node.SetAnchoredPosition(pair);
            } else if (key == "size") {
                ReadSetting(pair, value);
                node.SetSizeDelta(pair);
            } else if (key == "pivot") {
                ReadSetting(pair, value);
                node.SetPivot(pair);
            } else if (key == "scale") {
                ReadSetting(pair, value);
                node.SetScale(pair);
            } else if (key == "rotation") node.SetRotation(static_cast<float>(Number(value)));
            else if (key == "anchors") {
                ReadSetting(four, value);
                // The four numbers are two corners here, so width and height hold the upper right
                // one: [0, 0, 1, 1] spans the whole parent.
                node.SetAnchors({four.x, four.y}, {four.width, four.height});
            } else if (key == "fill") {
                ReadSetting(four, value);
                node.Fill(four.x, four.y, four.width, four.height);
            } else if (key == "active") node.SetActive(value.As<bool>() && *value.As<bool>());
        } catch (const DataError& fault) {
            throw DataError(key + ": " + fault.what());
        }
}

std::string TextOf(const Value& description, const char* key) {
    const Value* value = description.Find(key);
    const std::string* text = value ? value->As<std::string>() : nullptr;
    return text ? *text : std::string();
}

// Anything that isn't a list yet becomes one, so callers can append without asking.
Value::List& ListIn(Value& value) {
    auto* list = value.As<Value::List>();
    return list ? *list : value.MakeList();
}

Value* FindDescribedNode(Value& root, const std::string& name) {
    // Unnamed nodes never match, so Overlay adds them as new children. Asking with Find first
    // keeps the lookup from creating a "children" key.
    if (name.empty() || !root.Find("children")) return nullptr;
    for (Value& child : ListIn(root["children"]))
        if (TextOf(child, "name") == name) return &child;
    for (Value& child : ListIn(root["children"]))
        if (Value* found = FindDescribedNode(child, name)) return found;
    return nullptr;
}

// Lays what differs over the description of another template.
void Overlay(Value& base, const Value& changes) {
    if (!changes.As<Value::Map>()) throw DataError("want a node {..}, got " + changes.ToJson().substr(0, 40));
    for (auto& [key, value] : *changes.As<Value::Map>()) {
        const auto* list = value.As<Value::List>();
        if (list && key == "children") {
            for (const Value& child : *list) {
                // The search covers the whole tree below base, so a change can name a grandchild
                // directly. Children added earlier in this loop can be found as well.
                if (Value* same = FindDescribedNode(base, TextOf(child, "name"))) Overlay(*same, child);
                else ListIn(base[key]).push_back(child);
            }
        } else if (list && key == "components") {
            for (const Value& component : *list) {
                Value::List& all = ListIn(base[key]);
                // A component is replaced as a whole, not merged: settings that only the old one
                // had are lost.
                std::erase_if(all,
                              [&](const Value& old) { return TextOf(old, "class") == TextOf(component, "class"); });
                all.push_back(component);
            }
        } else if (key != "like") {
            // Everything else replaces the old value, lists of numbers included. "like" is left
            // out because it has been resolved by now.
            base[key] = value;
        }
    }
}

// The description with every "like" in it replaced by what it names.
Value Expand(Value description, int depth = 0) {
    // Also ends a circle of files that name each other, which would otherwise be read forever.
    if (depth > 60) throw DataError("too many levels");
    // Children are resolved before the node's own "like", so Overlay gets them complete, with all
    // that their files say.
    if (const Value* children = description.Find("children"); children && children->As<Value::List>())
        for (Value& child : ListIn(description["children"])) child = Expand(std::move(child), depth + 1);
    const std::string path = TextOf(description, "like");
    if (path.empty()) return description;
    std::string file = Files::Content(path + ".json");
    if (file.empty()) throw DataError("like: no template " + path);
    // The named file may have a "like" of its own. It is resolved first, so that the description
    // nearest to the user is laid on last and wins.
    Value base = Expand(FromJson<Value>(std::move(file)), depth + 1);
    Overlay(base, description);
    return base;
}

Ref<SceneObject> BuildNode(const Value& description, Claimed& claimed, int depth = 0) {
    if (depth > 60) throw DataError("too many levels");
    if (!description.As<Value::Map>()) throw DataError("want a node {..}, got " + description.ToJson().substr(0, 40));
    auto text = [&](const char* key) { return TextOf(description, key); };
    auto node = New<SceneObject>(text("name"));
    try {
        // Children come first: Fill can only find nodes that exist, and inner views must claim
        // theirs before an outer one searches the same branch.
        if (const Value* children = description.Find("children"))
            if (auto* list = children->As<Value::List>())
                for (const Value& child : *list) node->AddChild(BuildNode(child, claimed, depth + 1));
        auto add = [&](const std::string& name, const Value& settings) {
            const ViewClass* viewClass = ViewClass::Find(name);
            if (!viewClass) throw DataError("no view class " + name);
            Fill(*node->Add(*viewClass), settings, claimed);  // inner views have taken their parts already
        };
        if (const Value* more = description.Find("components"))
            if (auto* list = more->As<Value::List>())
                for (const Value& one : *list)
                    if (const Value* name = one.Find("class"); name && name->As<std::string>())
                        add(*name->As<std::string>(), one);
        // The main class comes after the extra components, so those have first choice of the
        // nodes. It reads its settings from the node's own keys.
        if (std::string name = text("class"); !name.empty()) add(name, description);
        // Comes last, so the node's keys override what adding the components may have set.
        FillNode(*node, description);
    } catch (const DataError& fault) {
        // Each level puts its name in front, so a wrong size in a title reads "window.title.size:
        // want 2 numbers…".
        throw DataError((node->name.empty() ? text("class") : node->name) + "." + fault.what());
    }
    return node;
}

std::map<std::string, const char*>& ClassPaths() {
    // Made on first use, because Path objects register while statics are still being set up, in no
    // fixed order between source files.
    static auto& paths = *new std::map<std::string, const char*>;
    return paths;
}
std::map<std::string, Ref<SceneObject>>& Loaded() {
    static auto& made = *new std::map<std::string, Ref<SceneObject>>;
    return made;
}
}  // namespace

// Works in three passes. All nodes and components must exist before CopyParts translates
// references, since a part may point to a branch that comes later in the tree.
class ViewCopier {
public:
    static Ref<SceneObject> Copy(const SceneObject& original) {
        Ref<SceneObject> copy = CopyTree(original);
        CopyParts(original);
        Forget(original);
        return copy;
    }

private:
    static Ref<SceneObject> CopyTree(const SceneObject& original) {
        auto copy = New<SceneObject>(original.name);
        original._copy = copy.get();
        copy->_place = original._place;
        copy->_activeSelf = original._activeSelf;
        copy->renderLayer = original.renderLayer;
        copy->_components.reserve(original._components.size());
        for (auto& component : original._components) {
            // Components are added in the original's order; CopyParts and Counterpart pair them by
            // index.
            Component* made = copy->Add(component->viewClass());
            made->_enabled = component->_enabled;
        }
        copy->_children.reserve(original._children.size());
        // Doomed children are left out and get no _copy, which the later passes take as the sign
        // to skip them.
        for (auto& child : original._children)
            if (!child->_doomed) copy->AddChild(CopyTree(*child));
        return copy;
    }

    // The copy's counterpart of an object or component inside the tree; others are shared.
    static Object* Counterpart(Object* part, bool isNode) {
        if (!part) return nullptr;
        // The flag picks the right cast: a part is held as a plain Object, whether it is a node or
        // a component.
        if (isNode) {
            auto* copy = static_cast<SceneObject*>(part)->_copy;
            return copy ? copy : part;
        }
        auto* component = static_cast<Component*>(part);
        const SceneObject* node = component->node;
        // No copy of its node means that the component lies outside the tree, so both views refer
        // to the same one.
        if (!node->_copy) return part;
        for (size_t i = 0; i < node->_components.size(); ++i)
            if (node->_components[i].get() == component) return node->_copy->_components[i].get();
        return part;
    }

    static void CopyParts(const SceneObject& original) {
        for (size_t i = 0; i < original._components.size(); ++i) {
            Component& from = *original._components[i].get();
            Component& to = *original._copy->_components[i].get();
            for (const Part& part : from.viewClass().parts(from)) {
                void* source = part.of(from);
                void* target = part.of(to);
                if (part.copy) {
                    part.copy(target, source);
                    continue;
                }
                const bool isNode = part.wanted() == "SceneObject";
                // Ends at the first empty place; a part that isn't a list has one place at most.
                for (size_t k = 0; Object* one = part.get(source, k); ++k) {
                    part.set(target, k, Counterpart(one, isNode));
                    if (!part.list) break;
                }
            }
        }
        for (auto& child : original._children)
            if (child->_copy) CopyParts(*child);
    }

    // Must come after CopyParts, which needs the pointers. A _copy left behind would make a later
    // copy of another tree take this node for one of its own.
    static void Forget(const SceneObject& original) {
        if (!original._copy) return;
        original._copy = nullptr;
        for (auto& child : original._children) Forget(*child);
    }
};

namespace Templates {
void (*arrange)(SceneObject& root) = nullptr;

Path::Path(const char* path, const char* viewClass) {
    // The call stands outside ASSERT so that it runs even where checks are compiled out. The map
    // keeps the class name as a bare pointer, so the text must outlive it.
    bool isNew = ClassPaths().emplace(path, viewClass).second;
    ASSERT(isNew);
}

Ref<SceneObject> Build(const Value& description) {
    // One set serves the whole build, so no node becomes the part of two views.
    Claimed claimed;
    Ref<SceneObject> root = BuildNode(Expand(description), claimed);
    if (arrange) arrange(*root.get());
    return root;
}

// Loaded owns the template. A second Define for the path replaces it, and pointers to the first
// may then dangle.
SceneObject* Define(const std::string& path, Ref<SceneObject> made) { return (Loaded()[path] = std::move(made)).get(); }
void Forget() { Loaded().clear(); }

SceneObject* Load(const std::string& path) {
    // An entry may be null: a path that failed once isn't read or logged again until Forget.
    if (auto found = Loaded().find(path); found != Loaded().end()) return found->second.get();
    auto known = ClassPaths().find(path);
    try {
        std::string file = Files::Content(path + ".json");
        Value description;
        if (!file.empty()) description = FromJson<Value>(std::move(file));
        else if (known == ClassPaths().end()) return Define(path, nullptr);
        // The file's own class wins over the registered one. Without a file, the description is
        // nothing but this class.
        if (known != ClassPaths().end() && !description.Find("class")) description["class"] = known->second;
        Ref<SceneObject> root = Build(description);
        // "Prefabs/Row" is named "Row"; without a slash, npos + 1 is 0 and the whole path is the
        // name.
        if (root->name.empty()) root->name = path.substr(path.find_last_of('/') + 1);
        return Define(path, std::move(root));
    } catch (const std::exception& fault) {
        Log(LogKind::Error, "[assets] template " + path + ".json: " + fault.what());
        // The fault ends here, so callers get null instead of an exception.
        return Define(path, nullptr);
    }
}

// Builds anew on each call, past Loaded and the files, and lets a DataError through to the caller.
SceneObject* MakeView(std::string_view typeName, std::string name, SceneObject* parent) {
    Value description;
    description["name"] = std::move(name);
    description["class"] = std::string(ShortTypeName(typeName));
    return (parent ? parent : Scene::root())->AddChild(Build(description));
}

SceneObject* Copy(const SceneObject* original, SceneObject* parent) {
    if (!original) throw std::invalid_argument("a copy of none");
    return (parent ? parent : Scene::root())->AddChild(ViewCopier::Copy(*original));
}
}  // namespace Templates
