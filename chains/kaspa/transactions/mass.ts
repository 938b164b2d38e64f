import { sumAmounts } from './kaspaTx'
import type { KaspaOutput, KaspaTx } from './kaspaTx'

/** With more, a payment would weigh over 100,000, which nodes refuse. */
export const MAX_UTXO_SIZE = 88
/** In bytes: a push of a signature and the byte of its type. */
const SIGNATURE_LENGTH = 66
/** Small outputs weigh more (KIP-9), since nodes have to keep them. */
const STORAGE = 10n ** 12n

const sumWeights = (coins: readonly { amount: bigint }[]) =>
  coins.reduce((sum, { amount }) => sum + STORAGE / amount, 0n)

function getStorageMass({ inputs, outputs }: KaspaTx): bigint {
  const count = BigInt(inputs.length)
  const isSmall = inputs.length === 1 || outputs.length === 1 || (inputs.length === 2 && outputs.length === 2)
  const freed = isSmall ? sumWeights(inputs) : count * (STORAGE / (sumAmounts(inputs) / count))
  const mass = sumWeights(outputs) - freed
  return mass > 0n ? mass : 0n
}

const getScriptLength = ({ script }: KaspaOutput) => script.length / 2

/** What the fee goes by: the heaviest of a transaction's size, its work, and the room that its outputs take. */
export function getMass(tx: KaspaTx, shownScriptLength = 0): number {
  const scripts = tx.outputs.reduce((sum, output) => sum + 2 + getScriptLength(output), 0)
  const size =
    94 + tx.inputs.length * (52 + SIGNATURE_LENGTH) + shownScriptLength + tx.outputs.length * 16 + scripts
  const work = size + 10 * scripts + 1000 * tx.inputs.length
  return Math.max(work, 4 * size, Number(getStorageMass(tx)))
}
