import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BroadcastTransactionParams } from '@chains/base/types'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { sendSignedTransaction } from '../broadcast/sendSignedTransaction'
import { findSender } from './findSender'

/** Keeps no record: that is the caller's. */
export async function signAndSendTransaction({
  backgroundApi: { serviceAccount, serviceSend },
  unsignedTx,
  signOnly,
  ...params
}: Pick<BroadcastTransactionParams, 'accountId' | 'networkId' | 'rawTxType' | 'tronResourceRentalInfo'> & {
  backgroundApi: BackgroundApi
  unsignedTx: UnsignedTx
  signOnly?: boolean
}): Promise<SignedTx> {
  const { accountId, networkId } = params
  // Before anything is asked of the user.
  const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
  const signedTx = await serviceSend.signTransaction({ accountId, networkId, unsignedTx, signOnly })
  const sender = await findSender({ accountId, signOnly })
  return sender === 'wallet' ? sendSignedTransaction({ ...params, accountAddress, signedTx }) : signedTx
}
