import { addressEncodings, type InputScriptType } from '@shared/accounts/scriptTypes'
import { extendedKeyVersions, writeExtendedKey } from '@shared/accounts/extendedKeyVersions'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { IMPL_BTC, IMPL_DOGE } from '@shared/networks/chainImpls'
import { coins, type Coin } from '../../../protocol/coins'
import type { MessageOf } from '../../../protocol/messageTable'
import { HardwareError, TypedError } from '../../definitions/HardwareError'
import { fromHardened } from './paths'

/** By the name, else by the path. */
export function getCoinInfo(address_n: readonly number[] | undefined, coin: string | undefined): Coin {
  const wanted = coin?.toLowerCase()
  const found = coins.find(({ name, label, slip44 }) =>
    wanted
      ? [name, label].some((known) => known.toLowerCase() === wanted)
      : address_n?.[1] !== undefined && slip44 === fromHardened(address_n[1]),
  )
  if (found) return found
  const given = coin ? `Invalid coin name: ${coin}` : address_n && `Invalid path: ${address_n[0]}`
  throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, given)
}

/** What extended keys of such accounts begin with. Nothing where the coin has none. */
export function getVersionBytes(coinName: string, scriptType: InputScriptType): number | undefined {
  const { impl } = getCoinInfo(undefined, coinName)
  // Dogecoin's shared accounts have Bitcoin's keys.
  const owner = impl === IMPL_DOGE && scriptType === 'SPENDMULTISIG' ? IMPL_BTC : impl
  const versions: Partial<Record<EAddressEncodings, { public: number }>> = extendedKeyVersions[owner]
  return versions[addressEncodings[scriptType]]?.public
}

export function generateExtendedPublicKey({
  coinName,
  scriptType,
  node: { depth = 0, fingerprint = 0, child_num = 0, chain_code = '', public_key = '' },
}: {
  coinName: string
  scriptType: InputScriptType
  node: MessageOf<'HDNode'>
}): string {
  const version = getVersionBytes(coinName, scriptType)
  if (version === undefined) {
    throw TypedError('Runtime', `Invalid coinName, not support generate xpub for scriptType: ${scriptType}`)
  }
  return writeExtendedKey({
    version,
    depth,
    parentFingerprint: fingerprint,
    childNumber: child_num,
    chainCode: bytesHelpers.hexToBytes(chain_code),
    key: bytesHelpers.hexToBytes(public_key),
  })
}
