#pragma once
#include "features/seasons/ratings/UserRatingModel.h"
#include "features/social/UserItems.h"
#include "ui/lists/ItemContainer.h"

class CostModel;
class RatingRankView;
class RatingScoreView;
class SimpleItemLoader;

// A row of a rating: place, player and score. The player's own stands out; a free place shows nobody.
class RatingItem : public UserListItem {
public:
    static constexpr float Height = 106;

    using UserListItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    std::string GetTitle() const override { return rating->hasUserModel() ? rating->name() : ""; }
    std::string GetIconUrl() const override { return rating->hasUserModel() ? rating->pictureUrl() : ""; }

    Ref<UserRatingModel> rating;

protected:
    void DrawLevelView() override;
    IHintView* CreateHint() override { return nullptr; }

private:
    void DrawScoreView();

    Ref<RatingRankView> rankView;
    Ref<RatingScoreView> scoreView;
    VIEW(RatingItem)
};

// A range of places: its name and its rewards over the players who hold them. It fills its owner.
class RankRangeView : public UIComponent {
public:
    static constexpr float HeadHeight = 131, Spacing = 10;
    static float HeightFor(size_t rows);  // without any it has the room of one, to say so
    static RankRangeView* Create(const char* rowType, SceneObject* parent);

    void DrawHead(const std::string& name, const std::string& pictureUrl, const std::vector<Ref<CostModel>>& rewards);
    void DrawRows(const UserRatings& rows);
    RatingItem* GetCurrentUserItem() const;

private:
    Ref<TextField> title, emptyText;
    Ref<ImageLoader> picture;
    Ref<SimpleItemLoader> rewardsLoader;
    Ref<ItemContainer> rowContainer;
    Ref<RenderableItemLoader<RatingItem>> rowsLoader;
    VIEW(RankRangeView)
};
