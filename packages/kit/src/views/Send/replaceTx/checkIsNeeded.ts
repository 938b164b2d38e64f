import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { readFields } from '@shared/helpers/readFields'
import type { ReplaceTxParams } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

const checkIsCall = ({ decodedTx: { encodedTx } }: AccountHistoryTx): boolean => {
  const { data } = readFields(encodedTx)
  return Boolean(data) && data !== '0x'
}

/**
 * Whether later payments may need the pending call, as a swap needs its approval: without it, they fail and cost their
 * fees.
 */
export async function checkIsNeeded({
  historyTx,
  ...account
}: Pick<ReplaceTxParams, 'accountId' | 'networkId' | 'historyTx'>): Promise<boolean> {
  if (!checkIsCall(historyTx)) return false
  const { serviceAccount, serviceHistory } = backgroundApiProxy
  const accountAddress = await serviceAccount.getAccountAddressForApi(account)
  const { networkId } = account
  const waitingTxs = await serviceHistory.getAccountLocalHistoryPendingTxs({ networkId, accountAddress })
  return waitingTxs.some((tx) => tx.decodedTx.nonce > historyTx.decodedTx.nonce && checkIsCall(tx))
}
