import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'

/** Whether this device has called a contract for an account before. */
export async function checkIsUsedContract({
  backgroundApi: { simpleDb },
  address,
  ...account
}: {
  backgroundApi: BackgroundApi
  networkId: string
  accountAddress: string
  address: string
}): Promise<boolean> {
  const { confirmedTxs, payments } = await simpleDb.localHistory.getAccount(account)
  return confirmedTxs.some(
    // Entries of the server's could name any contract.
    ({ id, decodedTx: { to, status } }) =>
      payments[id] !== undefined &&
      status === EDecodedTxStatus.Confirmed &&
      to?.toLowerCase() === address.toLowerCase(),
  )
}
