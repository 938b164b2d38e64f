import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ApproveInfo } from '@shared/types/approveInfo'
import { getApiAccount } from '../account/queries/getApiAccount'
import { omitReplacedTxs } from './paymentFamily'

const describeParties = ({ spender, tokenInfo }: ApproveInfo): string =>
  [spender, tokenInfo?.address].join(' ').toLowerCase()

const describe = (approveInfo: ApproveInfo): string =>
  [describeParties(approveInfo), approveInfo.isMax || approveInfo.amount].join(' ')

/**
 * Finds the same approval on its way already. Only the account's last payment counts: one that was sent after the
 * approval may use it up. What is taken back stays so until the same spender is approved anew.
 */
export async function findWaitingApproval({
  backgroundApi,
  approveInfo,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  approveInfo: ApproveInfo
}): Promise<{ txid: string; uuid?: string } | undefined> {
  const account = await getApiAccount({ ...query, backgroundApi })
  const { pendingTxs, payments } = await backgroundApi.simpleDb.localHistory.getAccount(account)
  const isRevocation = approveInfo.amount === '0' && !approveInfo.isMax
  const last = omitReplacedTxs(pendingTxs)
    .toSorted((a, b) => b.decodedTx.nonce - a.decodedTx.nonce)
    .find(
      ({ decodedTx: { approveInfo: other } }) =>
        !isRevocation || (other && describeParties(other) === describeParties(approveInfo)),
    )
  const waiting = last?.decodedTx.approveInfo
  if (!waiting || describe(waiting) !== describe(approveInfo)) return undefined
  return { txid: last.decodedTx.txid, uuid: payments[last.id]?.signedTx.uuid }
}
