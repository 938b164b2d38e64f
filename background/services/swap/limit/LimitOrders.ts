import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { isSameOwner } from '@background/dbs/simple/entities/SimpleDbEntitySwapConfigs'
import type { SwapOrderOwner } from '@background/dbs/simple/entities/SimpleDbEntitySwapConfigs'
import { inAppNotificationAtom } from '@background/states/atoms'
import { swapLimitOrderStateFetchInterval } from '@shared/constants/swap'
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { wait } from '@shared/helpers/timingHelpers'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { checkSignedOrder } from './checkSignedOrder'
import { isOpenOrder } from './isOpenOrder'

/** So often a new order is looked for, since the server may list it late. */
const LOOKS_FOR_NEW = 6

/** One order that can't be read would keep all others out of sight. */
const isReadable = (order: unknown): order is SwapLimitOrder =>
  isPlainObject(order) &&
  typeof order.orderId === 'string' &&
  isPlainObject(order.fromTokenInfo) &&
  isPlainObject(order.toTokenInfo)

type Following = { owner: SwapOrderOwner; looksForNew: number }

/** The limit orders of one account, kept up to date as long as one of them is open. */
export class LimitOrders {
  /** A newer one takes over: the one before writes and asks nothing further. */
  private following: Following | undefined

  constructor(private readonly backgroundApi: BackgroundApi) {}

  /** Ends once the orders are there, and goes on looking. With `isNewExpected`, one has just been placed. */
  async follow(owner: SwapOrderOwner, { isNewExpected = false } = {}): Promise<void> {
    const before = this.following
    const isSame = isSameOwner(owner, before?.owner)
    const expected = isSame ? (before?.looksForNew ?? 0) : 0
    const following = { owner, looksForNew: isNewExpected ? LOOKS_FOR_NEW : expected }
    this.following = following
    const signed = await this.backgroundApi.simpleDb.signedOrders.getLimitOrders(owner)
    await inAppNotificationAtom.set((state) => {
      const shown = isSame ? state.swapLimitOrders : []
      const added = signed
        .map(({ order }) => order)
        .filter(({ orderId }) => shown.every((known) => known.orderId !== orderId))
      // The server may take its time.
      return { ...state, swapLimitOrders: [...added, ...shown], swapLimitOrdersLoading: true }
    })
    if (isNewExpected) await this.backgroundApi.simpleDb.swapConfigs.setLimitOrderOwner(owner)
    if (!(await this.look(following))) return
    void runAndLogFailure('Limit orders are no longer followed', async () => {
      do {
        await wait(swapLimitOrderStateFetchInterval)
      } while (this.following === following && (await this.look(following)))
    })
  }

  /** At once, after one may have been cancelled. */
  async refresh(): Promise<void> {
    if (this.following) await this.follow(this.following.owner)
  }

  async forget(accountIds: string[]): Promise<void> {
    const { signedOrders, swapConfigs } = this.backgroundApi.simpleDb
    const isLost = (owner?: SwapOrderOwner) =>
      accountIds.includes(owner?.indexedAccountId ?? owner?.otherWalletTypeAccountId ?? '')
    await signedOrders.removeOrders(({ owner }) => isLost(owner))
    if (isLost(await swapConfigs.getLimitOrderOwner())) await swapConfigs.setLimitOrderOwner(undefined)
    if (!isLost(this.following?.owner)) return
    this.following = undefined
    await inAppNotificationAtom.set((state) => ({
      ...state,
      swapLimitOrders: [],
      swapLimitOrdersLoading: false,
    }))
  }

  /** Tells whether to look again. */
  private async look(following: Following): Promise<boolean> {
    const { backgroundApi } = this
    const { owner } = following
    const listed = await this.fetch(owner).catch(() => undefined)
    const kept = await backgroundApi.simpleDb.signedOrders.getLimitOrders(owner)
    const signed = await Promise.all(
      kept.map((one) => checkSignedOrder({ backgroundApi, signed: one, listed })),
    )
    const isOther = ({ orderId }: SwapLimitOrder) => signed.every((own) => own.orderId !== orderId)
    let orders: SwapLimitOrder[] = []
    let previousOrders: SwapLimitOrder[] = []
    await inAppNotificationAtom.set((state) => {
      if (this.following !== following) return state
      previousOrders = state.swapLimitOrders
      orders = [...signed, ...(listed ?? previousOrders).filter(isOther)]
      return {
        ...state,
        swapLimitOrders: orders,
        swapLimitOrdersLoading: false,
        swapLimitOrdersFailed: !listed,
      }
    })
    if (this.following !== following) return false
    await backgroundApi.serviceSwap.checkLimitOrderStatus(orders, previousOrders)
    // Who can't be asked now is asked again.
    if (!listed) return true
    following.looksForNew -= 1
    const isNeeded = following.looksForNew > 0 || orders.some(isOpenOrder)
    await this.remember({ owner, isNeeded })
    return isNeeded
  }

  private async fetch(owner: SwapOrderOwner): Promise<SwapLimitOrder[]> {
    const { callServer, serviceSwap, simpleDb } = this.backgroundApi
    const networks = await serviceSwap.getCacheSwapSupportNetworks()
    const swapSupportNetworks = networks.filter(({ supportLimit }) => supportLimit)
    const { swapSupportAccounts } = await serviceSwap.getSupportSwapAllAccounts({
      ...owner,
      swapSupportNetworks,
    })
    const accounts = swapSupportAccounts.map(({ networkId, apiAddress: address }) => ({ networkId, address }))
    if (accounts.length > 0) {
      const listed: unknown[] = await callServer('fetchLimitOrders', { accounts })
      return listed.filter(isReadable)
    }
    // An owner of open orders has accounts, which only can't be read now.
    if (isSameOwner(owner, await simpleDb.swapConfigs.getLimitOrderOwner())) {
      throw new KelvraLocalError('The accounts with open orders were not found')
    }
    return []
  }

  /** The next start goes on from there. */
  private async remember({ owner, isNeeded }: { owner: SwapOrderOwner; isNeeded: boolean }): Promise<void> {
    const { swapConfigs } = this.backgroundApi.simpleDb
    if (isNeeded) await swapConfigs.setLimitOrderOwner(owner)
    else if (isSameOwner(owner, await swapConfigs.getLimitOrderOwner())) {
      await swapConfigs.setLimitOrderOwner(undefined)
    }
  }
}
