import { APTOS_NATIVE_COIN } from '@shared/constants/nativeCoins'
import type { AptosPayload } from './encodedTx'
import { APTOS_NATIVE_TRANSFER_FUNC, FUNGIBLE_TRANSFER_FUNC } from './functions'

/** Both ways to call APT, with any zeros before them. The network's library also takes them without "0x". */
const nativeCoin = /^(0x)?0*1::aptos_coin::AptosCoin$/i
const nativeObject = /^(0x)?0*a$/i

/** Nothing for a call that isn't written as transfers are. */
export function readTransfer({ function: id, arguments: args, type_arguments: types }: AptosPayload) {
  const isFungible = id === FUNGIBLE_TRANSFER_FUNC
  const [asset, to, units] = isFungible ? args : [types[0], ...args]
  const tokenAddress = id === APTOS_NATIVE_TRANSFER_FUNC ? APTOS_NATIVE_COIN : String(asset)
  if (typeof to !== 'string' || !/^\d+$/.test(String(units))) return undefined
  const isNative = (isFungible ? nativeObject : nativeCoin).test(tokenAddress)
  return { to, units: String(units), tokenAddress, isNative }
}
