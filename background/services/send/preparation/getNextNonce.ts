import type { BackgroundApi } from '@background/api/BackgroundApi'
import { listUsedNumbers } from '@chains/base/payments/listUsedNumbers'
import { vaultFactory } from '@chains/vaultFactory'
import { HISTORY_CONSTS } from '@shared/constants/history'
import { PendingQueueTooLong, UnreadableAnswerError } from '@shared/errors'

const { PENDING_QUEUE_MAX_LENGTH } = HISTORY_CONSTS

/** The first nonce that neither the chain, nor a waiting transaction of this device or another one has used. */
export async function getNextNonce({
  backgroundApi: { serviceAccountProfile, simpleDb },
  accountId,
  networkId,
  accountAddress,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  accountAddress: string
}): Promise<number> {
  const readOwn = async () => {
    const account = { networkId, accountAddress }
    const pending = await simpleDb.localHistory.getPendingNonceList(account)
    return [...pending, ...listUsedNumbers(await simpleDb.localHistory.getAccount(account))]
  }
  // Own payments are read before and after the question: meanwhile one may have got into a block, and another one been
  // sent.
  const before = await readOwn()
  const [details, waitingNonce] = await Promise.all([
    serviceAccountProfile.fetchAccountDetails({ accountId, networkId, withNonce: true }),
    fetchWaitingNonce({ accountId, networkId }),
  ])
  const used = new Set([...before, ...(await readOwn())])
  const { nonce: onChainNonce = Number.NaN } = details
  if (!Number.isSafeInteger(onChainNonce)) throw new UnreadableAnswerError('Get on-chain nonce failed.')

  let nonce = Math.max(onChainNonce, waitingNonce)
  while (used.has(nonce)) nonce += 1
  if (nonce - onChainNonce >= PENDING_QUEUE_MAX_LENGTH)
    throw new PendingQueueTooLong(PENDING_QUEUE_MAX_LENGTH)
  return nonce
}

/**
 * The nonce of a payment that another device with the same phrase has waiting, which must not be overtaken. Not every
 * node can tell.
 */
async function fetchWaitingNonce(account: { accountId: string; networkId: string }): Promise<number> {
  try {
    return await (await vaultFactory.getVault(account)).fetchWaitingNonce()
  } catch {
    return 0
  }
}
