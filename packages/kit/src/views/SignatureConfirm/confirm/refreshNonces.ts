import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/**
 * While a confirmation is open, another payment may take its nonce. What others have prepared keeps the one that they
 * gave it.
 */
export async function refreshNonces({
  accountId,
  networkId,
  unsignedTxs,
}: {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
}): Promise<UnsignedTx[]> {
  const { serviceAccount, serviceNetwork, serviceSend } = backgroundApiProxy
  const account = { accountId, networkId }
  const { nonceRequired } = await serviceNetwork.getVaultSettings(account)
  const isOwn = unsignedTxs.every(({ transfersInfo, approveInfo }) => transfersInfo || approveInfo)
  if (!nonceRequired || !isOwn) return unsignedTxs
  const { address: accountAddress } = await serviceAccount.getAccount(account)
  const nonce = await serviceSend.getNextNonce({ ...account, accountAddress })
  if (nonce === unsignedTxs[0]?.nonce) return unsignedTxs
  return serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: structuredClone(unsignedTxs),
    nonceInfo: { nonce },
  })
}
