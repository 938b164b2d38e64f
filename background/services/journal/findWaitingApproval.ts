import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ApproveInfo } from '@shared/types/approveInfo'
import { getApiAccount } from '../account/queries/getApiAccount'
import { omitReplacedTxs } from './paymentFamily'

const describe = ({ spender, amount, isMax = false, tokenInfo }: ApproveInfo): string =>
  [spender, isMax || amount, tokenInfo?.address].join(' ').toLowerCase()

/** The same approval, on its way already. Only the last payment counts: one that was sent after it may use it up. */
export async function findWaitingApproval({
  backgroundApi,
  approveInfo,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  approveInfo: ApproveInfo
}): Promise<{ txid: string } | undefined> {
  const account = await getApiAccount({ ...query, backgroundApi })
  const { pendingTxs } = await backgroundApi.simpleDb.localHistory.getAccount(account)
  const last = omitReplacedTxs(pendingTxs).toSorted((a, b) => b.decodedTx.nonce - a.decodedTx.nonce)[0]
  const waiting = last?.decodedTx.approveInfo
  return waiting && describe(waiting) === describe(approveInfo) ? { txid: last.decodedTx.txid } : undefined
}
