import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { readQuantity } from '../../base/numbers/readQuantity'
import { takePercent } from './takePercent'

/** One Gwei, which nodes take unless they are told otherwise. */
const modestPrice = 10n ** 9n

const blocksLookedAt = 100

const readPrice = (value: unknown) => readQuantity({ name: 'price paid', value })

/** Most of the last blocks are all but empty and none is full: whatever the node takes gets into the next one. */
const hasRoom = (fullness: unknown): boolean => {
  const recent = Array.isArray(fullness) ? fullness.slice(-20).map(Number) : []
  return recent.filter((part) => part < 0.1).length * 2 > recent.length && recent.every((part) => part < 0.9)
}

/** What all but a tenth have paid at least. System transactions, which pay nothing, don't count. */
const findUsualPrice = (paidInBlocks: unknown): bigint | undefined => {
  const prices = Array.isArray(paidInBlocks) ? paidInBlocks.flat().map(readPrice) : []
  const paid = prices.filter((price) => price >= modestPrice).toSorted((a, b) => (a < b ? -1 : 1))
  return paid[Math.floor(paid.length / 10)]
}

/**
 * Nodes suggest what the last transactions paid. On a quiet network those are the user's own, so that each payment would
 * cost a quarter more than the one before. Where blocks are in demand, the suggestion stands.
 */
export async function avoidOwnEcho({
  client,
  suggested,
}: {
  client: JsonRPCRequest
  suggested: bigint
}): Promise<bigint> {
  if (suggested <= modestPrice) return suggested
  const count = `0x${blocksLookedAt.toString(16)}`
  // Without this history nothing speaks against the suggestion.
  const history = await client.call('eth_feeHistory', [count, 'latest', [50]]).catch(() => undefined)
  if (!isPlainObject(history) || !hasRoom(history.gasUsedRatio)) return suggested
  const usual = findUsualPrice(history.reward) ?? suggested
  const enough = usual < suggested ? usual : suggested
  // So much is paid by the fast level of a modest price.
  return enough <= takePercent(130n, modestPrice) ? modestPrice : enough
}
