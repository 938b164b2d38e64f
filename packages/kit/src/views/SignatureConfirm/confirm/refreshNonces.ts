import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/**
 * While a confirmation is open, another payment may take its nonce. One that a site or the user asked for stays.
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
  const isAskedFor = unsignedTxs.some(({ nonce, hasNextNonce }) => nonce !== undefined && !hasNextNonce)
  if (!nonceRequired || isAskedFor) return unsignedTxs
  const { address: accountAddress } = await serviceAccount.getAccount(account)
  const nonce = await serviceSend.getNextNonce({ ...account, accountAddress })
  if (nonce === unsignedTxs[0]?.nonce) return unsignedTxs
  return serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: structuredClone(unsignedTxs),
    nonceInfo: { nonce, isNext: true },
  })
}
