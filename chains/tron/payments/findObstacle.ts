import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TxObstacle } from '../../base/types'
import type { ClientTron } from '../client/ClientTron'

/** Blocks are final after a minute, and the machines behind one address may be a little apart. */
const marginMs = getTimeDurationMs({ minute: 2 })
/** Also nodes that keep only the newest blocks remember those of a day. */
const rememberedMs = getTimeDurationMs({ day: 1 })

type Payment = {
  client: Pick<ClientTron, 'findTransaction'>
  txid: string
  expiration: number
}

/**
 * Blocks later than its expiration don't take a payment any more. A node that has come past it, and doesn't know the
 * payment, proves that it never got into one. The phone's clock proves nothing.
 */
export async function findObstacle({ client, txid, expiration }: Payment): Promise<TxObstacle | undefined> {
  const { isKnown, time } = await client.findTransaction({ txid })
  const passedMs = time - expiration
  if (isKnown || passedMs <= marginMs) return undefined
  return { hasRunOut: true, endedAt: expiration, isCertain: passedMs <= rememberedMs }
}

/** A payment that was refused is signed anew only after that, by the phone's clock, too: both could get in. */
export async function getLastChanceMs({ client, txid, expiration }: Payment): Promise<number | undefined> {
  const { isKnown, time } = await client.findTransaction({ txid })
  const passedMs = time - expiration
  if (isKnown || passedMs < 0) return undefined
  return Math.max(0, marginMs - passedMs, expiration - Date.now())
}
