/*
 * Takes what `findAirGapAccount` returned and gives the account's public key. Without a child
 * template the exported key is the account's own; with one, it is derived from the parent's
 * extended key.
 */
import { HDNodeWallet } from 'ethers'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { KelvraErrorAirGapAccountNotFound } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { FoundAirGapAccount } from './findAirGapAccount'

/** The secp256k1 key of an account, exported or derived from the one above it; hex without "0x". */
export function readAirGapPublicKey({
  airGapAccount,
  childPathTemplate,
  index,
}: FoundAirGapAccount & { index: number }): string {
  if (!airGapAccount) throw new KelvraErrorAirGapAccountNotFound()
  const { publicKey, extendedPublicKey } = airGapAccount
  if (!childPathTemplate) return hexHelpers.stripHexPrefix(checkIsDefined(publicKey, 'publicKey not found'))
  const parent = HDNodeWallet.fromExtendedKey(checkIsDefined(extendedPublicKey, 'xpub not found'))
  // The path must be relative, such as "0/5", and not hardened: a public extended key can't derive
  // hardened children.
  const path = buildPathFromTemplate({ template: childPathTemplate, index })
  return hexHelpers.stripHexPrefix(parent.derivePath(path).publicKey)
}
