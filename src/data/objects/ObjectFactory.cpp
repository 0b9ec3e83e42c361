#include "data/raw/MapObjectAttributes.h"
#include "data/raw/Objects.h"
#include "data/raw/OrderboardAttributes.h"
#include "data/raw/ProductionAttributes.h"

namespace {
struct ObjectKind {
    std::string_view type;
    Made (*makeAttributes)(std::unique_ptr<RawObjectAttributes>& place);
};
template<class R> constexpr ObjectKind Kind(std::string_view type) { return {type, &Make<R, RawObjectAttributes>}; }

constexpr ObjectKind kinds[] = {
    Kind<RawAreaUnlockObjectAttributes>("area_unlock"),
    Kind<RawComingSoonAttributes>("coming_soon"),
    Kind<RawGeneratorAttributes>("crop"),
    Kind<RawDecorationAttributes>("decoration"),
    Kind<RawDwellingObjectAttributes>("dwelling"),
    Kind<RawFactoryObjectAttributes>("factory"),
    Kind<RawFarmObjectAttributes>("farm"),
    Kind<RawGeneratorAttributes>("generator"),
    Kind<RawOrderboardAttributes>("orderboard"),
    Kind<RawSingleStateAttributes>("storage_object"),
    Kind<RawSingleStateAttributes>("visit_portal"),
};
}

Made RawObjectAttributes::Choose(const Reader& reader, std::unique_ptr<RawObjectAttributes>& place) {
    auto* object = reader.Inside<RawObjectData>();
    auto kind = std::ranges::find(kinds, object ? std::string_view(object->type) : std::string_view(), &ObjectKind::type);
    Made made = kind == std::end(kinds) ? Make<RawDecorationAttributes>(place) : kind->makeAttributes(place);
    place->table = made.table;
    return made;
}
