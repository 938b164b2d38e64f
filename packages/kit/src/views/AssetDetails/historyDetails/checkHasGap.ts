import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** What nodes have only just heard of isn't missing. */
const patienceMs = getTimeDurationMs({ minute: 1 })

/**
 * Whether a payment waits for an earlier one that nobody has, such as one that another device sent and the network lost.
 * The next payment of the account takes that place.
 */
export async function checkHasGap({
  isLocalCreated,
  decodedTx: { accountId, networkId, owner: accountAddress, nonce, status, createdAt },
}: AccountHistoryTx): Promise<boolean> {
  if (!isLocalCreated || status !== EDecodedTxStatus.Pending || checkIsRecent(createdAt, patienceMs))
    return false
  const { serviceNetwork, serviceSend } = backgroundApiProxy
  const { nonceRequired } = await serviceNetwork.getVaultSettings({ networkId })
  if (!nonceRequired) return false
  return (await serviceSend.getNextNonce({ accountId, networkId, accountAddress })) < nonce
}
