import type { TxObstacle } from '../../base/types'

/** About two minutes: the server's history may be behind its node. */
const margin = 40n
/** Nodes may forget older ones. */
const rememberedRounds = 1000n

/**
 * Rounds later than its last one don't take a payment. When the network is past that, and its history doesn't have the
 * payment, it never got in.
 */
export async function findObstacle({
  lastValid,
  getLastRound,
  isKnown,
}: {
  lastValid: bigint
  getLastRound: () => Promise<bigint>
  isKnown: () => Promise<boolean>
}): Promise<TxObstacle | undefined> {
  const passed = (await getLastRound()) - lastValid
  if (passed <= margin || (await isKnown())) return undefined
  return { hasRunOut: true, isCertain: passed <= rememberedRounds }
}
