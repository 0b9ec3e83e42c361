/*
 * Holds the type names by which object records are told apart. ObjectFactory matches the type text
 * of a record against these constants to choose its definition and attributes, and
 * PLAN_OBJECT_TYPES groups four of them. A name is part of the data format: if the text here
 * changes and the records do not, the object no longer matches its row and is built as a
 * decoration.
 */
#pragma once

struct ObjectType {
    /* Here auto gives const char*, so == between two of these compares addresses; compare through
       std::string or std::string_view, as the factory does. The text does not always follow the
       constant: TYPE_MERGE_MINI_GAME is "merge_game_object" and TYPE_CO_RECEPTION is
       "collection_orders_reception". */
    static constexpr auto TYPE_AREA_LOCK_OBJECT = "area_lock_object", TYPE_AREA_UNLOCK = "area_unlock",
                          TYPE_ARTIFACT_EXCHANGE = "artifact_exchange", TYPE_CHARACTER_UNLOCK = "character_unlock",
                          TYPE_CO_BUNGALOW = "collection_orders_bungalow",
                          TYPE_CO_RECEPTION = "collection_orders_reception", TYPE_COMING_SOON = "coming_soon",
                          TYPE_CROP = "crop", TYPE_CUSTOM_DECORATION = "custom_decoration",
                          TYPE_CUSTOMIZATION_OBJECT = "customization_object", TYPE_DECORATION = "decoration",
                          TYPE_DWELLING = "dwelling", TYPE_ENTOURAGE = "entourage", TYPE_EXPLORING = "exploring",
                          TYPE_FACTORY = "factory", TYPE_FARM = "farm", TYPE_FORTUNE_WHEEL = "fortune_wheel",
                          TYPE_GENERATOR = "generator", TYPE_GROUP_HALL = "group_hall",
                          TYPE_ITERATED_EXPLORING = "iterated_exploring",
                          TYPE_LOCAL_WORKER_OBJECT = "local_worker_object", TYPE_MARKET_SALE = "market_sale",
                          TYPE_MERGE_MINI_GAME = "merge_game_object", TYPE_OBJECT_PASS = "object_pass",
                          TYPE_OBJECT_WISH = "object_wish", TYPE_ORDER_SET = "order_set",
                          TYPE_ORDERBOARD = "orderboard", TYPE_PET_EXPLORING = "pet_exploring",
                          TYPE_PET_HOUSE = "pet_house", TYPE_PHASE_AREA_UNLOCK = "phase_area_unlock",
                          TYPE_PHASE_ORDERBOARD = "phase_orderboard", TYPE_PHASE_QUEST_SET = "phase_quest_set",
                          TYPE_PLACE_LOCKER = "place_locker", TYPE_PLOT = "plot", TYPE_QUEST_MAP = "quest_map",
                          TYPE_QUEST_SET = "quest_set", TYPE_QUEST_UNLOCKER = "quest_unlocker",
                          TYPE_QUEST_WAVE_SET = "quest_wave_set", TYPE_QUEUE_FACTORY = "queue_factory",
                          TYPE_RESEARCH_CENTER = "research_center", TYPE_REWARD_ADS = "reward_ads",
                          TYPE_STOCK = "stock", TYPE_STOCK_DESTROYER = "stock_destroyer",
                          TYPE_STORAGE_OBJECT = "storage_object", TYPE_TARGET_EXPLORING = "target_exploring",
                          TYPE_USER_GROUP_DECORATION = "user_group_decoration", TYPE_VISIT_PORTAL = "visit_portal",
                          TYPE_VISIT_START_POINT = "visit_start_point";
    /* The element type is spelled out because auto cannot deduce an array from a braced list. */
    static constexpr const char* PLAN_OBJECT_TYPES[] = {TYPE_FARM, TYPE_FACTORY, TYPE_QUEUE_FACTORY,
                                                        TYPE_LOCAL_WORKER_OBJECT};
};
