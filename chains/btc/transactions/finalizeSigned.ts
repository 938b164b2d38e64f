import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parsePsbt } from '../sdk/psbt'

/** Makes the inputs ready to be sent. Those that still need somebody else's signature stay as they are. */
export function finalizeSigned({
  psbtHex,
  indexes,
}: {
  psbtHex: string
  indexes: readonly number[]
}): string {
  const psbt = parsePsbt(psbtHex)
  // The library finalises nothing in a transaction to which others still have to add coins.
  Object.defineProperty(psbt, 'fee', { value: 0n })
  for (const index of indexes) {
    try {
      psbt.finalizeIdx(index)
    } catch {
      // Not signed by all.
    }
  }
  return bytesHelpers.bytesToHex(psbt.toPSBT())
}
