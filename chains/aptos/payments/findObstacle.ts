import { InvalidAccount } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TxObstacle } from '../../base/types'
import type { AptosClient } from '../client/AptosClient'

/** So far one machine of the network may be behind another. */
const lagSecs = BigInt(getTimeDurationMs({ minute: 1 }) / 1000)
/** Nodes remember at least that. */
const memorySecs = BigInt(getTimeDurationMs({ day: 1 }) / 1000)

/**
 * An account's numbers are used one after another, each by one transaction. It also runs out, by the network's own
 * clock.
 */
export async function findObstacle({
  client,
  txid,
  from,
  nonce,
  expiration,
}: {
  client: Pick<AptosClient, 'getAccount' | 'getLedgerInfo' | 'getTransactionByHash'>
  txid: string
  from: string
  nonce: number
  /** In whole seconds since 1970. */
  expiration: bigint
}): Promise<TxObstacle | undefined> {
  const readNextNumber = async () => {
    try {
      return (await client.getAccount(from)).sequenceNumber
    } catch (error) {
      // It comes to be with its first transaction.
      if (error instanceof InvalidAccount) return 0n
      throw error
    }
  }
  const [next, { timestampSecs: now }] = await Promise.all([readNextNumber(), client.getLedgerInfo()])
  const isUsed = next > nonce
  const hasRunOut = now > expiration + lagSecs
  if (!isUsed && !hasRunOut) return undefined
  // It may have been this very one.
  if (await client.getTransactionByHash(txid)) return undefined
  const end = !isUsed && { hasRunOut, endedAt: Number(expiration) * 1000 }
  return { ...end, isCertain: now < expiration + memorySecs }
}
