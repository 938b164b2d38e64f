/*
 * Lists the coins of the Bitcoin family and writes their extended public keys. `getKeyVersion`
 * finds the version for a coin and a kind of script, and `writeNode` puts such a version in front
 * of a node that came as a message. The caller has to deal with `undefined` in between, as
 * `writeNode` takes only a number.
 */
import { extendedKeyVersions, writeExtendedKey } from '@shared/accounts/extendedKeyVersions'
import { addressEncodings, type InputScriptType } from '@shared/accounts/scriptTypes'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { IMPL_BCH, IMPL_BTC, IMPL_DOGE, IMPL_LTC, IMPL_NEURAI, IMPL_TBTC } from '@shared/networks/chainImpls'
import {
  COINNAME_BCH,
  COINNAME_BTC,
  COINNAME_DOGE,
  COINNAME_LTC,
  COINNAME_NEURAI,
  COINNAME_TBTC,
} from '@shared/networks/coinNames'
import type { MessageOf } from './messageTable'

/** The Bitcoin family. Devices know a coin by `name`, callers by either. */
export const coins = [
  { name: 'Bitcoin', label: COINNAME_BTC, slip44: 0, impl: IMPL_BTC },
  { name: 'Testnet', label: COINNAME_TBTC, slip44: 1, impl: IMPL_TBTC },
  { name: 'Litecoin', label: COINNAME_LTC, slip44: 2, impl: IMPL_LTC },
  { name: 'Dogecoin', label: COINNAME_DOGE, slip44: 3, impl: IMPL_DOGE },
  { name: 'Bitcoin Cash', label: COINNAME_BCH, slip44: 145, impl: IMPL_BCH },
  { name: 'Neurai', label: COINNAME_NEURAI, slip44: 1900, impl: IMPL_NEURAI },
] as const

/**
 * Follows the list by its literal values, so a coin added there belongs to the type at once.
 */
export type Coin = (typeof coins)[number]

/** What extended public keys begin with. Nothing where the coin has no such accounts. */
export function getKeyVersion({ impl }: Coin, scriptType: InputScriptType): number | undefined {
  // Dogecoin's shared accounts have Bitcoin's keys.
  const owner = impl === IMPL_DOGE && scriptType === 'SPENDMULTISIG' ? IMPL_BTC : impl
  // Widened to a partial record, so that an encoding the coin lacks reads as `undefined` instead
  // of being a type error.
  const versions: Partial<Record<EAddressEncodings, { public: number }>> = extendedKeyVersions[owner]
  return versions[addressEncodings[scriptType]]?.public
}

/**
 * Each field of a message may be missing, hence the defaults: depth, fingerprint and child number
 * become 0. Chain code and key arrive as hex text and are written as bytes.
 */
export const writeNode = (
  { depth = 0, fingerprint = 0, child_num = 0, chain_code = '', public_key = '' }: MessageOf<'HDNode'>,
  version: number,
): string =>
  writeExtendedKey({
    version,
    depth,
    parentFingerprint: fingerprint,
    childNumber: child_num,
    chainCode: bytesHelpers.hexToBytes(chain_code),
    key: bytesHelpers.hexToBytes(public_key),
  })
