import type { BackgroundApi } from '@background/api/BackgroundApi'
import { HISTORY_CONSTS } from '@shared/constants/history'
import { KelvraLocalError, PendingQueueTooLong } from '@shared/errors'

const { PENDING_QUEUE_MAX_LENGTH } = HISTORY_CONSTS

/** The first nonce that neither the chain nor one of the account's pending transactions has used. */
export async function getNextNonce({
  backgroundApi: { serviceAccountProfile, serviceSend, simpleDb },
  accountId,
  networkId,
  accountAddress,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  accountAddress: string
}): Promise<number> {
  const readPending = () => simpleDb.localHistory.getPendingNonceList({ networkId, accountAddress })
  await serviceSend.settleUnansweredSends({ networkId })
  // Read on both sides of the question: meanwhile one may have got into a block, and another one been sent.
  const before = await readPending()
  const details = await serviceAccountProfile.fetchAccountDetails({ accountId, networkId, withNonce: true })
  const used = new Set([...before, ...(await readPending())])
  const { nonce: onChainNonce = Number.NaN } = details
  if (!Number.isSafeInteger(onChainNonce)) throw new KelvraLocalError('Get on-chain nonce failed.')

  let nonce = onChainNonce
  while (used.has(nonce)) nonce += 1
  if (nonce - onChainNonce >= PENDING_QUEUE_MAX_LENGTH)
    throw new PendingQueueTooLong(PENDING_QUEUE_MAX_LENGTH)
  return nonce
}
