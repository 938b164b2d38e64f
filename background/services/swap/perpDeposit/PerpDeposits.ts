import type { BackgroundApi } from '@background/api/BackgroundApi'
import { perpsDepositOrderAtom } from '@background/states/atoms'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID } from '@shared/constants/perps'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'

const POLL_MS = 1000

type Owner = Pick<PerpDepositOrder, 'accountId' | 'indexedAccountId'>

/** Orders without an owner belong to whoever names none. */
const isOwnedBy =
  ({ accountId, indexedAccountId }: Owner) =>
  (order: PerpDepositOrder) =>
    (order.accountId || undefined) === (accountId || undefined) &&
    (order.indexedAccountId || undefined) === (indexedAccountId || undefined)

/** Follows the deposits of one owner until they have arrived at the exchange. */
export class PerpDeposits {
  private timer: ReturnType<typeof setTimeout> | undefined
  /** The newest call takes over: a pass of the one before schedules nothing. */
  private pass: symbol | undefined

  constructor(private readonly backgroundApi: BackgroundApi) {}

  async follow(owner: Owner): Promise<void> {
    clearTimeout(this.timer)
    const pass = Symbol('deposits')
    this.pass = pass
    const { orders } = await perpsDepositOrderAtom.get()
    const waiting = orders
      .filter(isOwnedBy(owner))
      .filter(({ status }) => status === ESwapTxHistoryStatus.PENDING)
    if (waiting.length === 0) return

    const { serviceAccount, serviceSwap } = this.backgroundApi
    const { accountId, indexedAccountId } = owner
    const { address: receivingAddress } = await serviceAccount.getNetworkAccount({
      accountId: indexedAccountId ? undefined : accountId,
      indexedAccountId,
      networkId: PERPS_NETWORK_ID,
      deriveType: 'default',
    })
    if (this.pass !== pass) return
    await Promise.all(
      waiting.map(({ token, fromTxId, isArbUSDCOrder }) =>
        serviceSwap.fetchPerpDepositOrderStatus({
          networkId: token.networkId,
          txId: fromTxId,
          isArbUSDCToken: isArbUSDCOrder,
          toPerpDepositTokenAddress: HYPERLIQUID_DEPOSIT_ADDRESS,
          receivingAddress,
        }),
      ),
    )
    if (this.pass !== pass) return
    this.timer = setTimeout(() => void this.follow(owner).catch(() => undefined), POLL_MS)
  }
}
