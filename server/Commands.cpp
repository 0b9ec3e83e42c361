/*
 * Gathers the commands of all rule groups into one dictionary, by name. The tables are asked for
 * on the first call only; the static result is then handed out by reference, so it stays valid and
 * isn't built again.
 */
#include "server/Game.h"

const Dictionary<std::string, Command>& Commands() {
    static const auto all = [] {
        Dictionary<std::string, Command> commands;
        // A new group of commands has to be added to this list to be found by name.
        const std::vector<Command> tables[] = {
            AreaCommands(),       BoosterCommands(),      CharacterCommands(),  CustomizationCommands(),
            DecorationCommands(), DailyTaskCommands(),    ExploringCommands(),  ExchangeCommands(),
            DeveloperCommands(),  EpisodeCommands(),      EventCommands(),      GiftCommands(),
            InboxCommands(),      MarketCommands(),       MarketSaleCommands(), MergeCommands(),
            OrderCommands(),      OrderSetCommands(),     PetCommands(),        PlacingCommands(),
            PlayerCommands(),     ProductionCommands(),   QuestCommands(),      QuestObjectCommands(),
            QuestSetCommands(),   QueueFactoryCommands(), RatingCommands(),     ResearchCommands(),
            RewardCommands(),     SeasonCommands(),       ShopCommands(),       SocialCommands(),
            StockCommands(),      UpgradeCommands(),      WishCommands(),       VisitCommands(),
            WaveSetCommands(),
        };
        for (auto& table : tables)
            for (auto& command : table) commands[command.name] = command;
        return commands;
    }();
    return all;
}
