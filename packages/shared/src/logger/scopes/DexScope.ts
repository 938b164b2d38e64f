/*
 * Records how users move through the DEX pages, grouped by entry, list, watchlist, actions, swap
 * and chart. Each method returns its event untouched, so the parameter types alone settle what a
 * record should hold. Entry, watchlist changes and swaps go to the server as well as the local
 * log; lists, actions and chart choices stay in the local log. The enums used in the events are
 * exported again from here, so callers can take scope and enums from one module.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer } from '../base'
import type {
  ECopyFrom,
  EDexListName,
  EEnterWay,
  ETabSelect,
  ETVPriceMCSelect,
  EVisitTarget,
} from './dexEnums'

export * from './dexEnums'

class EnterScene extends BaseScene {
  /**
   * The event is returned by reference and not copied, so a field added by a caller is recorded on
   * the server too.
   */
  @LogToServer() @LogToLocal() dexEnter(event: { enterWay: EEnterWay }) {
    return event
  }
}

class ListScene extends BaseScene {
  @LogToLocal() dexList(event: { dexListName: EDexListName }) {
    return event
  }

  @LogToLocal() dexNetwork(event: { network: string }) {
    return event
  }

  /**
   * Kept apart from dexNetwork so that the loading of a network's tokens can be told from the
   * choice of the network.
   */
  @LogToLocal() dexNetworkLoading(event: { network: string; tokenLoading: unknown }) {
    return event
  }
}

class WatchlistScene extends BaseScene {
  /**
   * Typed as a bare object, so the compiler checks no field names here; the caller answers for the
   * shape the server gets.
   */
  @LogToServer() @LogToLocal() dexAddToWatchlist(event: object) {
    return event
  }

  @LogToServer() @LogToLocal() dexRemoveFromWatchlist(event: object) {
    return event
  }
}

class ActionsScene extends BaseScene {
  @LogToLocal() dexBottomTabs(event: { tabSelect: ETabSelect }) {
    return event
  }

  @LogToLocal() dexCopyCA(event: { copyFrom: ECopyFrom; copiedContent: string }) {
    return event
  }

  @LogToLocal() dexVisitSite(event: { visitTarget: EVisitTarget }) {
    return event
  }
}

class SwapScene extends BaseScene {
  @LogToServer() @LogToLocal() dexSwap(event: object) {
    return event
  }
}

/** What the user does on the chart, as the chart's page tells it. */
class TradingViewScene extends BaseScene {
  @LogToLocal() dexTVInterval(event: { tvIntervalSelect: unknown }) {
    return event
  }

  @LogToLocal() dexTVTimeFrame(event: { tvTimeframeSelect: unknown }) {
    return event
  }

  /**
   * Takes one of a fixed set of choices from an enum, while the other chart events accept unknown
   * values.
   */
  @LogToLocal() dexTVPriceMC(event: { tvPriceMCSelect: ETVPriceMCSelect }) {
    return event
  }

  @LogToLocal() dexTVLine(event: { tvLineSelect: unknown }) {
    return event
  }

  @LogToLocal() dexTVIndicator(event: { tvIndicatorSelect: unknown }) {
    return event
  }
}

export class DexScope extends BaseScope {
  readonly scopeName = EScopeName.dex
  readonly enter = this.createScene('enter', EnterScene)
  readonly list = this.createScene('list', ListScene)
  readonly watchlist = this.createScene('watchlist', WatchlistScene)
  readonly actions = this.createScene('actions', ActionsScene)
  readonly swap = this.createScene('swap', SwapScene)
  readonly tradingView = this.createScene('tradingView', TradingViewScene)
}
