/*
 * Turns messages of the Hyperliquid feed into atom state and passes the user's trading actions to
 * the background services. Feed messages enter through `applyFeedUpdates`, which picks a writer by
 * `subType`; positions, open orders and ledger updates are taken only for the active account.
 * Trading actions run inside `withToast`. Closing all positions is planned from the positions and
 * prices of the feed and the markets of `loadMarkets`. The active account and coin come from the
 * default store, not from this context.
 */
import type { UserNonFundingLedgerUpdatesEvent, WebData2Event } from '@nktkas/hyperliquid/api/subscription'
import type { Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  perpsActiveAccountAtom,
  perpsActiveAssetAtom,
  perpsNetworkStatusAtom,
} from '@background/states/atoms'
import { jotaiDefaultStore } from '@background/states/jotaiDefaultStore'
import { EActionType, withToast } from '@kit/views/Perp/withToast'
import { KelvraAppError } from '@shared/errors'
import type { HyperliquidDataUpdate } from '@shared/eventBus/HyperliquidDataUpdate'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ESubscriptionType } from '@shared/types/perpsFeed'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import {
  contextAtomMethod,
  emptyFigures,
  emptyTradingForm,
  l2BookAtom,
  perpsActiveOpenOrdersAtom,
  perpsActivePositionAtom,
  perpsAllAssetCtxsAtom,
  perpsAllMidsAtom,
  perpsLedgerUpdatesAtom,
  perpsMarketsAtom,
  perpsMarketsRefreshedAtAtom,
  tradingFormAtom,
  tradingLoadingAtom,
  usePerpsContextData,
} from './atoms'
import { readAssetCtxs, readLedgerUpdates, readOpenOrders, readPositions } from './feeds'
import { planClosing, type ClosingType } from './planClosing'

const { serviceHyperliquid, serviceHyperliquidExchange } = backgroundApiProxy

const MARKETS_LIFETIME_MS = getTimeDurationMs({ minute: 5 })

/** Missing for others' messages: some arrive after the account was changed. */
function findOwnAddress({ user }: { user: string }): string | undefined {
  const { accountAddress } = jotaiDefaultStore.get(perpsActiveAccountAtom.atom())
  // Only the message's address is lowered, so this relies on `accountAddress` being held in lower
  // case: `0xAB` in a message matches `0xab` in the store. Without an active account nothing
  // matches.
  return accountAddress !== null && user.toLowerCase() === accountAddress ? accountAddress : undefined
}

const readActiveCoin = () => jotaiDefaultStore.get(perpsActiveAssetAtom.atom()).coin

function updateWebData2(set: Setter, data: WebData2Event): void {
  set(perpsAllAssetCtxsAtom(), (known) => {
    const assetCtxs = readAssetCtxs(known.assetCtxs, data.assetCtxs)
    // If `readAssetCtxs` hands back the very object it was given, `known` is returned as it is.
    // Jotai then sees no change, and components that read the atom don't render again.
    return assetCtxs === known.assetCtxs ? known : { assetCtxs }
  })
  const accountAddress = findOwnAddress(data)
  // The market figures above hold for any account. What follows belongs to one user, so another
  // user's message ends here.
  if (!accountAddress) return
  const positions = data.clearinghouseState.assetPositions
  set(perpsActivePositionAtom(), (known) => readPositions({ known, accountAddress, positions }))
  set(perpsActiveOpenOrdersAtom(), (known) =>
    readOpenOrders({ known, accountAddress, orders: data.openOrders }),
  )
}

function updateLedgerUpdates(set: Setter, message: UserNonFundingLedgerUpdatesEvent): void {
  const accountAddress = findOwnAddress(message)
  if (!accountAddress) return
  set(perpsLedgerUpdatesAtom(), (known) => readLedgerUpdates({ known, accountAddress, message }))
}

function applyUpdate(set: Setter, { subType, data }: HyperliquidDataUpdate): void {
  switch (subType) {
    case ESubscriptionType.ALL_MIDS:
      set(perpsAllMidsAtom(), { mids: data.mids })
      break
    case ESubscriptionType.L2_BOOK:
      // That of the market before may still arrive.
      if (data.coin === readActiveCoin()) set(l2BookAtom(), data)
      break
    case ESubscriptionType.WEB_DATA2:
      updateWebData2(set, data)
      break
    case ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES:
      updateLedgerUpdates(set, data)
      break
    // These two change none of the atoms here.
    case ESubscriptionType.CANDLE:
    case ESubscriptionType.USER_FILLS:
      break
  }
}

/**
 * Derived from the services' signatures, so these types follow a change there by themselves.
 */
type OpenOrder = Parameters<typeof serviceHyperliquidExchange.orderOpen>[0]
type PositionTpsl = Parameters<typeof serviceHyperliquidExchange.setPositionTpsl>[0]
type OrdersToClose = Parameters<typeof serviceHyperliquidExchange.ordersClose>
type OrdersToCancel = Parameters<typeof serviceHyperliquidExchange.cancelOrder>
type MarginChange = Parameters<typeof serviceHyperliquidExchange.updateIsolatedMargin>

class ContextJotaiActionsHyperliquid extends ContextJotaiActionsBase {
  /** All in one write. */
  applyFeedUpdates = contextAtomMethod((_get, set, updates: readonly HyperliquidDataUpdate[]) => {
    for (const update of updates) {
      try {
        applyUpdate(set, update)
      } catch {
        // What can't be read changes nothing, and the others still count.
      }
    }
  })

  /** What is stored shows at once, also offline. */
  loadMarkets = contextAtomMethod(async (get, set) => {
    const read = async () =>
      set(perpsMarketsAtom(), (await serviceHyperliquid.getTradingUniverse()).universeItems)
    await read()
    // Within five minutes of the last refresh the stored markets are enough. The time is written
    // only after a refresh has succeeded, so a failed one is tried again on the next call.
    if (checkIsRecent(get(perpsMarketsRefreshedAtAtom()), MARKETS_LIFETIME_MS)) return
    await serviceHyperliquid.refreshTradingMeta()
    set(perpsMarketsRefreshedAtAtom(), Date.now())
    await read()
  })

  /**
   * Reads the price once and does not subscribe the caller to it. Gives undefined for a coin that
   * has no mid price yet.
   */
  getMidPrice = contextAtomMethod(
    (get, _set, { coin }: { coin: string }) => get(perpsAllMidsAtom()).mids[coin],
  )

  changeActiveAsset = contextAtomMethod(async (_get, set, { coin }: { coin: string }) => {
    // A price or size of one market must not become an order on another.
    if (coin !== readActiveCoin()) set(tradingFormAtom(), (form) => ({ ...form, ...emptyFigures }))
    // Comes after the form was emptied, so the old figures are gone while the change is still
    // under way. Choosing the active coin again keeps them.
    await serviceHyperliquid.changeActiveAsset({ coin })
  })

  resetTradingForm = contextAtomMethod((_get, set) =>
    // Who writes sizes in dollars must not order as many coins.
    set(tradingFormAtom(), ({ sizeInputUnit }) => ({ ...emptyTradingForm, sizeInputUnit })),
  )

  /** Takes what the confirmation showed, not what stands in the form by now. */
  orderOpen = contextAtomMethod(async (_get, set, order: OpenOrder) => {
    // Stays up until the order has succeeded or failed. Without the `finally` below, an error
    // would leave the form loading.
    set(tradingLoadingAtom(), true)
    try {
      return await withToast({
        actionType: EActionType.ORDER_OPEN,
        asyncFn: () => serviceHyperliquidExchange.orderOpen(order),
      })
    } finally {
      set(tradingLoadingAtom(), false)
    }
  })

  setPositionTpsl = contextAtomMethod((_get, _set, order: PositionTpsl) => {
    // `work` tells whether each trigger price is set, not which one it is: 100 and 120 give the
    // same `work`, and no price gives another.
    const { accountAddress, assetId, positionSize, tpTriggerPx, slTriggerPx } = order
    return withToast({
      actionType: EActionType.SET_POSITION_TPSL,
      work: [accountAddress, assetId, positionSize, Boolean(tpTriggerPx), Boolean(slTriggerPx)],
      asyncFn: () => serviceHyperliquidExchange.setPositionTpsl(order),
    })
  })

  /**
   * The sizes are part of `work`, so closing half of a position counts as other work than closing
   * all of it.
   */
  ordersClose = contextAtomMethod((_get, _set, ...[closings, seen]: OrdersToClose) =>
    withToast({
      actionType: EActionType.ORDERS_CLOSE,
      work: [seen, closings.map(({ assetId, size }) => [assetId, size])],
      asyncFn: () => serviceHyperliquidExchange.ordersClose(closings, seen),
    }),
  )

  cancelOrder = contextAtomMethod((_get, _set, ...orders: OrdersToCancel) =>
    withToast({
      actionType: EActionType.CANCEL_ORDER,
      asyncFn: () => serviceHyperliquidExchange.cancelOrder(...orders),
    }),
  )

  updateIsolatedMargin = contextAtomMethod((_get, _set, ...change: MarginChange) =>
    withToast({
      actionType: EActionType.UPDATE_ISOLATED_MARGIN,
      work: change,
      asyncFn: () => serviceHyperliquidExchange.updateIsolatedMargin(...change),
    }),
  )

  /** The positions of the account that the user was asked about, and of no other one. */
  closeAllPositions = contextAtomMethod(
    async (
      get,
      _set,
      { accountAddress, type = 'market' }: { accountAddress: string; type?: ClosingType },
    ) => {
      // Read once, before anything is awaited. Messages that arrive during the steps below don't
      // change which positions get closed.
      const held = get(perpsActivePositionAtom())
      // With nothing to close there is no toast either. An empty list of another account says
      // nothing about this one, so that case goes on to the error below.
      if (held.accountAddress === accountAddress && held.activePositions.length === 0) return
      await withToast({
        actionType: EActionType.ORDERS_CLOSE,
        asyncFn: async () => {
          // Checked inside `asyncFn` and not before it, so this error goes through `withToast`
          // like one from the exchange.
          if (held.accountAddress !== accountAddress) {
            throw new KelvraAppError({ key: ETranslations.perp_account_changed_msg })
          }
          const { connected } = await perpsNetworkStatusAtom.get()
          // Markets and prices are read after the wait for the network status, so they are newer
          // than `held`. With empty `mids` the plan has no prices to work with.
          const { orders, openCoins } = planClosing({
            positions: held.activePositions,
            type,
            markets: get(perpsMarketsAtom()),
            // Without a connection prices stand still.
            mids: connected ? get(perpsAllMidsAtom()).mids : {},
          })
          // What can be closed is closed before the rest is reported. With two orders and one coin
          // in `openCoins`, both orders go out and then the error names that coin. If sending the
          // orders fails, that error is thrown instead.
          if (orders.length > 0) await serviceHyperliquidExchange.ordersClose(orders, { accountAddress })
          if (openCoins.length === 0) return
          const coins = new Intl.ListFormat(appLocale.intl.locale).format(openCoins)
          throw new KelvraAppError({ key: ETranslations.perp_close_no_price_msg, info: { coins } })
        },
      })
    },
  )
}

/**
 * The hook is given a single instance, so state belongs in the atoms and not in fields of the
 * class.
 */
export const useHyperliquidActions = createActionsHook({
  actions: new ContextJotaiActionsHyperliquid(),
  useContextData: usePerpsContextData,
})
