/*
 * Looks up a coin's record by name or by path, and writes a public node as an extended key with
 * the prefix that coin uses for the script type. The key functions look up by name alone, so an
 * unknown name throws in getCoinInfo before a prefix is sought.
 */
import type { InputScriptType } from '@shared/accounts/scriptTypes'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { coins, getKeyVersion, writeNode, type Coin } from '../../../protocol/coins'
import type { MessageOf } from '../../../protocol/messageTable'
import { HardwareError, TypedError } from '../../definitions/HardwareError'
import { fromHardened } from './paths'

/** By the name, else by the path. */
export function getCoinInfo(address_n: readonly number[] | undefined, coin: string | undefined): Coin {
  const wanted = coin?.toLowerCase()
  // Once a name is given the path isn't looked at, so an unknown name fails even beside a good
  // path. By path, 2147483708 (60 hardened) and plain 60 both find slip44 60.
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
export const getVersionBytes = (coinName: string, scriptType: InputScriptType): number | undefined =>
  getKeyVersion(getCoinInfo(undefined, coinName), scriptType)

export function generateExtendedPublicKey({
  coinName,
  scriptType,
  node,
}: {
  coinName: string
  scriptType: InputScriptType
  node: MessageOf<'HDNode'>
}): string {
  const version = getVersionBytes(coinName, scriptType)
  // Compared with undefined, so that a version of 0 would still be written.
  if (version !== undefined) return writeNode(node, version)
  throw TypedError('Runtime', `Invalid coinName, not support generate xpub for scriptType: ${scriptType}`)
}
