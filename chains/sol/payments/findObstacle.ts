import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TxObstacle } from '../../base/types'
import type { ClientSol } from '../client/ClientSol'

/** Of so many blocks, every node remembers what was in them. A payment has half as many to get into one. */
const rememberedBlocks = 300

/**
 * A blockhash lasts 150 blocks, whatever end a node has named. Slow ones need so long for that: who calls a payment over
 * before could still let it in.
 */
const longestLifeMs = getTimeDurationMs({ minute: 5 })

type Payment = {
  client: Pick<ClientSol, 'getFinalBlock' | 'findTransaction'>
  txid: string
  lastValidBlockHeight: number
  /** By the phone's clock, which may have been set back since. */
  ageMs: number
}

/**
 * A payment runs out with its blockhash. A node that has come past its end, and doesn't know it, proves that it never
 * got into a block. All nodes count the slots alike, also when another one has told how far the blocks have come.
 */
export async function findObstacle({
  client,
  txid,
  lastValidBlockHeight,
  ageMs,
}: Payment): Promise<TxObstacle | undefined> {
  if (ageMs >= 0 && ageMs < longestLifeMs) return undefined
  const end = await client.getFinalBlock()
  if (end.height <= lastValidBlockHeight) return undefined
  const { isKnown, slot } = await client.findTransaction({ txid })
  if (isKnown || slot < end.slot) return undefined
  return { hasRunOut: true, isCertain: end.height - lastValidBlockHeight <= rememberedBlocks / 2 }
}

/** A payment that was refused is signed anew only after that: both could get in. */
export async function getLastChanceMs({
  client,
  txid,
  lastValidBlockHeight,
  ageMs,
}: Payment): Promise<number | undefined> {
  const { height } = await client.getFinalBlock()
  if (height <= lastValidBlockHeight || (await client.findTransaction({ txid })).isKnown) return undefined
  return ageMs < 0 ? 0 : Math.max(0, longestLifeMs - ageMs)
}
