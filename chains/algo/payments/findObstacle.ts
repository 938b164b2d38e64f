import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TxObstacle } from '../../base/types'

/** About two minutes: the server's history may be behind its node. */
const margin = 40n
/** Rounds have never come faster, whatever a node says of them. */
const roundMs = getTimeDurationMs({ seconds: 2.7 })
/** Nodes may forget older ones. */
const rememberedRounds = 1000n

/**
 * Rounds later than its last one don't take a payment. When the network is past that, and its history doesn't have the
 * payment, it never got in.
 */
export async function findObstacle({
  firstValid,
  lastValid,
  ageMs,
  getLastRound,
  isKnown,
}: {
  firstValid: bigint
  lastValid: bigint
  /** By the phone's clock, which may have been set back since. */
  ageMs: number
  getLastRound: () => Promise<bigint>
  isKnown: () => Promise<boolean>
}): Promise<TxObstacle | undefined> {
  if (ageMs >= 0 && ageMs < Number(lastValid - firstValid) * roundMs) return undefined
  const passed = (await getLastRound()) - lastValid
  if (passed <= margin || (await isKnown())) return undefined
  return { hasRunOut: true, isCertain: passed <= rememberedRounds }
}
