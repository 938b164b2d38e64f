import { IMPL_DOGE, IMPL_LTC } from '@shared/networks/chainImpls'

/** Below this, Dogecoin's nodes ask for a higher fee. */
const DOGE_LIMIT = 1_000_000n

/** Nodes count what it costs to create an output and to spend it, at this rate. */
const ratesByImpl: Partial<Record<string, bigint>> = { [IMPL_LTC]: 30n }

/** By BIP-141. */
const isWitness = (script: Uint8Array) => {
  const [version = 0, length] = script
  return (version === 0 || (version >= 0x51 && version <= 0x60)) && length === script.length - 2
}

/** The smallest amount that nodes let an output have. */
export function getDustLimit({ impl, script }: { impl: string; script: Uint8Array }): bigint {
  if (impl === IMPL_DOGE) return DOGE_LIMIT
  const size = 8 + 1 + script.length + (isWitness(script) ? 67 : 148)
  return BigInt(size) * (ratesByImpl[impl] ?? 3n)
}

/** Coins up to this hardly pay for their own spending. */
export const getLeastLegacyAmount = (impl: string): bigint =>
  getDustLimit({ impl, script: new Uint8Array(25) })
