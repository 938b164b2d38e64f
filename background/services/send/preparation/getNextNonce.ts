import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { HISTORY_CONSTS } from '@shared/constants/history'
import { KelvraLocalError, PendingQueueTooLong } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const { PENDING_QUEUE_MAX_LENGTH } = HISTORY_CONSTS

/** So long may a machine of the network not know of a block that another one has told of. */
const lagMs = getTimeDurationMs({ minute: 1 })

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
    const { payments, confirmedTxs } = await simpleDb.localHistory.getAccount(account)
    // What has run out never used its nonce, and nothing behind it can go before somebody does.
    const unusedIds = new Set(confirmedTxs.filter(({ hasRunOut }) => hasRunOut).map(({ id }) => id))
    const settled = Object.entries(payments).flatMap(([id, payment]) => {
      const { settledAt = 0, refused } = payment
      const isUsed = !refused && !unusedIds.has(id) && Math.abs(Date.now() - settledAt) < lagMs
      return isUsed ? [payment] : []
    })
    return [...pending, ...settled.map(({ claims }) => claims.order)]
  }
  // Read on both sides of the question: meanwhile one may have got into a block, and another one been sent.
  const before = await readOwn()
  const [details, waitingNonce] = await Promise.all([
    serviceAccountProfile.fetchAccountDetails({ accountId, networkId, withNonce: true }),
    fetchWaitingNonce({ accountId, networkId }),
  ])
  const used = new Set([...before, ...(await readOwn())])
  const { nonce: onChainNonce = Number.NaN } = details
  if (!Number.isSafeInteger(onChainNonce)) throw new KelvraLocalError('Get on-chain nonce failed.')

  let nonce = Math.max(onChainNonce, waitingNonce)
  while (used.has(nonce)) nonce += 1
  if (nonce - onChainNonce >= PENDING_QUEUE_MAX_LENGTH)
    throw new PendingQueueTooLong(PENDING_QUEUE_MAX_LENGTH)
  return nonce
}

/** What another device with the same phrase has waiting would be overtaken. Not every node can tell. */
async function fetchWaitingNonce(account: { accountId: string; networkId: string }): Promise<number> {
  try {
    return await (await vaultFactory.getVault(account)).fetchWaitingNonce()
  } catch {
    return 0
  }
}
