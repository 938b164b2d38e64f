import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SignedOrder } from '@background/dbs/simple/entities/SimpleDbEntitySignedOrders'
import { vaultFactory } from '@chains/vaultFactory'
import { localSystemTime } from '@shared/request/localSystemTime'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { judgeOrder } from './judgeOrder'

/** The order as it stands now. While the exchange's contract can't be asked, nothing changes. */
export async function checkSignedOrder({
  backgroundApi: { simpleDb },
  signed,
  listed,
}: {
  backgroundApi: BackgroundApi
  signed: SignedOrder
  /** What the server tells of the account's orders, if it does. */
  listed?: SwapLimitOrder[]
}): Promise<SwapLimitOrder> {
  const { order, isOver } = signed
  if (isOver) return order
  const { networkId, orderId, domain } = order
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const filled = await vault
    .fetchFilledAmount({ contract: domain.verifyingContract, orderId })
    .catch(() => undefined)
  if (filled === undefined) return order
  const told = listed && (listed.find((known) => known.orderId === orderId) ?? null)
  const judged = judgeOrder({ signed, filled, listed: told, now: localSystemTime.getEarliestNow() })
  await simpleDb.signedOrders.updateOrder(orderId, judged)
  return judged.order
}
