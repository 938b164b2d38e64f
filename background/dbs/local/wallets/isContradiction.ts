import { HDKey } from '@scure/bip32'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AirGapAccount } from '@shared/types/airGapWallet'

/** The key that follows from the one above it. Beyond a hardened step, only the device knows. */
function deriveBelow({ path, extendedPublicKey }: AirGapAccount, wanted: string): string | undefined {
  const steps = wanted.slice(path.length)
  if (!extendedPublicKey || !wanted.startsWith(`${path}/`) || steps.includes("'")) return undefined
  const { publicKey } = HDKey.fromExtendedKey(extendedPublicKey).derive(`m${steps}`)
  return publicKey ? bytesHelpers.bytesToHex(publicKey) : undefined
}

const isOtherBelow = (above: AirGapAccount, { path, publicKey }: AirGapAccount): boolean => {
  const derived = deriveBelow(above, path)
  return Boolean(derived && publicKey && derived !== publicKey)
}

/** One wallet has one key in a place, however often it exports it, and whether by itself or by the one above. */
export const isContradiction = (one: AirGapAccount, other: AirGapAccount): boolean =>
  isOtherBelow(one, other) ||
  isOtherBelow(other, one) ||
  (one.path === other.path &&
    one.note === other.note &&
    (['publicKey', 'extendedPublicKey'] as const).some(
      (field) => one[field] && other[field] && one[field] !== other[field],
    ))
