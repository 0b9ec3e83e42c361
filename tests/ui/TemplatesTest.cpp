/*
 * Finds the template paths and class names written as text in the sources and checks that each can
 * be resolved. TextsAfter collects the strings, and the tests pass them to Templates::Load or
 * ViewClass::Find. The last test takes its paths from WindowCreator instead. The folders are
 * relative, so the tests must run from the directory that holds src and content.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <set>
#include "engine/platform/Files.h"
#include "engine/scene/Templates.h"
#include "tests/ui/WindowStage.h"
#include "ui/windows/WindowCreator.h"

// A path or a class in a text is checked by no compiler, and fails only when a player gets there.
namespace {
std::vector<std::string> FilesBelow(const char* folder) {
    std::vector<std::string> paths;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) paths.push_back(entry.path().string());
    return paths;
}

// What stands between each `opening` and the next quotation mark in the game's code.
std::set<std::string> TextsAfter(const std::string& opening) {
    std::set<std::string> found;
    for (const std::string& path : FilesBelow("src")) {
        const std::string code = Files::Read(path);
        for (size_t at = 0; (at = code.find(opening, at)) != std::string::npos;) {
            at += opening.size();
            const size_t end = code.find('"', at);
            const size_t line = code.rfind('\n', at);
            // Looks back to the start of the line: a text with // before it there is skipped.
            const bool remark = code.substr(line, at - line).find("//") != std::string::npos;
            // A text that is continued with + or ends in a slash is just the start of a path, so
            // it can't be looked up.
            const bool whole = code.compare(end, 3, "\" +") != 0 && code[end - 1] != '/';
            // A brace marks a format pattern, whose final text isn't known here.
            const bool pattern = code.find('{', at) < end;
            if (!remark && whole && !pattern) found.insert(code.substr(at, end - at));
        }
    }
    return found;
}
}  // namespace

TEST(TemplatesTest, EveryNamedTemplateIsBuilt) {
    WindowStage stage;
    std::set<std::string> paths;
    // The search cuts off its opening, so the folder is put back in front.
    for (const std::string& rest : TextsAfter("\"Prefabs/"))
        if (!rest.starts_with("SpriteReferences/")) paths.insert("Prefabs/" + rest);
    for (const std::string& file : FilesBelow("content/Prefabs")) {
        // Drops the folder and the extension: content/Prefabs/A.txt becomes Prefabs/A, the form
        // Templates::Load takes.
        const size_t from = std::string("content/").size();
        paths.insert(file.substr(from, file.rfind('.') - from));
    }
    // Fails if the searches stop matching, which would leave the loop below little to check.
    EXPECT_GT(paths.size(), 400u);
    for (const std::string& path : paths) EXPECT_TRUE(Templates::Load(path)) << path;
}

TEST(TemplatesTest, EveryNamedClassExists) {
    for (const char* opening : {"viewClass().Is(\"", "GetViewType(const std::string&) override { return \""}) {
        const auto names = TextsAfter(opening);
        EXPECT_FALSE(names.empty()) << opening;
        for (const std::string& name : names) EXPECT_TRUE(name.empty() || ViewClass::Find(name)) << name;
    }
}

TEST(TemplatesTest, EveryWindowTypeHasItsOwnView) {
    WindowStage stage;
    EXPECT_GE(WindowCreator::Paths().size(), 124u);
    for (auto& [type, path] : WindowCreator::Paths()) {
        SceneObject* view = Templates::Load(path);
        EXPECT_TRUE(view && view->Get<BaseWindow>()) << type;
    }
}
