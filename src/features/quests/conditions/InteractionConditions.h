/*
 * Declares one class for each kind of interface condition, so that the kinds can be told apart by
 * type, as the item tables do with LinkClick. Most override Init to start waiting and keep the
 * handler of their event private; their completed state stays in the base class.
 */
#pragma once
#include "features/quests/conditions/QuestConditionModel.h"

// Conditions that the player meets in the interface. The game notices and tells the server, once.

class ConditionOpenObjectWindowModel : public QuestConditionModel {
public:
    // Gathers the object ids once; later changes to the library's tags aren't noticed.
    ConditionOpenObjectWindowModel(QuestConditionData* staticModel, QuestData* questData, IUserData* userData);
    void Init() override;
    // Any nonzero count becomes true, so duplicate ids don't matter.
    bool IsForObject(int objectId) const { return std::ranges::count(objectIds, objectId); }

private:
    std::vector<int> objectIds;  // named, or by their tags
};

class ConditionCloseCustomizationWindowModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    void Init() override;

private:
    void OnCustomizationWindowClosed();
};

class ConditionGetFullscreenModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    void Init() override;
};

// Has no Init of its own: it neither waits nor reports, and only tells which type of link is
// wanted.
class ConditionLinkClickModel : public QuestConditionModel {
public:
    static constexpr auto COMMUNITY_TYPE = "community", NEWS_TYPE = "news", FAQ_TYPE = "faq";
    using QuestConditionModel::QuestConditionModel;
    std::string linkType() const;
};

class ConditionShowPassWindowModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    void Init() override;

private:
    void OnPassWindowShow();
};

class ConditionShowAchievementsModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    void Init() override;

private:
    void OnAchievementsShow(const std::string& category);
};

class ConditionShowHiddenButtonModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    void Init() override;

private:
    void OnInvisibleModeChanged();
};

class ConditionShowEpisodesModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    void Init() override;

private:
    void OnEpisodesShow(const std::vector<int>* episodeIds);
};

// Adds nothing to the base class but a type of its own.
class ConditionShowWareModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
};
