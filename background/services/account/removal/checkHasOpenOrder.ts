import type { BackgroundApi } from '@background/api/BackgroundApi'
import { localSystemTime } from '@shared/request/localSystemTime'
import { isOpenOrder } from '../../swap/limit/isOpenOrder'
import type { LeavingAccounts } from './findLeavingIds'

/** Whether a limit order of what is about to be removed may still be filled. The exchange keeps it all the same. */
export async function checkHasOpenOrder({
  backgroundApi: { simpleDb },
  walletId,
  accountId,
  indexedAccountId,
  isAll = false,
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const signed = (await simpleDb.signedOrders.getRawData()) ?? []
  const now = localSystemTime.getEarliestNow()
  return signed.some(({ order, owner, isSwap, isOver }) => {
    const id = owner.indexedAccountId ?? owner.otherWalletTypeAccountId ?? ''
    const isLeaving =
      isAll || [accountId, indexedAccountId].includes(id) || (walletId && id.startsWith(`${walletId}-`))
    return isLeaving && !isSwap && !isOver && isOpenOrder(order) && order.expiredAt > now
  })
}
