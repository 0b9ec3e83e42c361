/*
 * Turns raw slide records from the library into ready ones, with file addresses and translated
 * texts worked out once at construction, and gathers a tutorial's slides by id.
 */
#include "data/Tutorials.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"

static std::string TextOf(const std::string& alias) { return alias.empty() ? "" : Translate(alias); }

TutorialSlideData::TutorialSlideData(const RawTutorialSlideData& raw)
    : imageUrl(Library::Instance().GetFileUrl(raw.image_file_id)),
      topDescription(TextOf(raw.top_description)),
      bottomDescription(TextOf(raw.bottom_description)),
      decorations(raw.decoration),
      tags(raw.tags) {}

TutorialData::TutorialData(const std::vector<int>& slideIds) {
    for (int id : slideIds)
        if (auto* slide = Library::Instance().GetTutorialSlideData(id)) slides.push_back(slide);
}

int TutorialData::GetSlideIndexByTag(const std::string& tag) const {
    auto tagged = std::ranges::find_if(slides, [&](auto* slide) { return std::ranges::count(slide->tags, tag) > 0; });
    // An unmatched tag or an empty tutorial gives 0, the same answer as a match on the first
    // slide.
    return tagged == slides.end() ? 0 : static_cast<int>(tagged - slides.begin());
}
