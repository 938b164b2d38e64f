import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EReplaceTxMethod, EReplaceTxType } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { ApiAccount } from '../account/queries/ApiAccount'
import { findNewestId } from './paymentFamily'

/** What the entry of a transaction has to say of the pending one that it was sent to replace. */
export async function describeReplacement({
  backgroundApi,
  account,
  replaceTxInfo: { replaceHistoryId, replaceType },
}: {
  backgroundApi: BackgroundApi
  account: ApiAccount
  replaceTxInfo: ReplaceTxInfo
}): Promise<Partial<AccountHistoryTx> & Pick<KeptPayment, 'actions'>> {
  const { localHistory } = backgroundApi.simpleDb
  const replaced = await localHistory.getLocalHistoryTxById({ ...account, historyId: replaceHistoryId })
  const row = await localHistory.getAccount(account)
  const replacedId = findNewestId({ row, id: replaceHistoryId })
  const replacement = { replacedId, replacedMethod: EReplaceTxMethod.Normal }
  const { actions } = row.payments[replaceHistoryId] ?? {}
  const { cancelled } = replaced ?? {}
  if (replaceType === EReplaceTxType.Cancel) {
    const stopped = cancelled ?? actions ?? replaced?.decodedTx.actions
    return { ...replacement, replacedType: replaceType, cancelled: stopped }
  }
  // It does the same once more: a cancellation that is sped up is still one.
  const { replacedType = replaceType, stakingInfo, swapInfo } = replaced ?? {}
  return { ...replacement, replacedType, cancelled, stakingInfo, swapInfo, actions }
}
