import { APTOS_NATIVE_COIN } from '@shared/constants/nativeCoins'
import type { AptosPayload } from './EncodedTxAptos'
import { APTOS_NATIVE_TRANSFER_FUNC, FUNGIBLE_TRANSFER_FUNC } from './functions'

/** APT has this address where coins are called as fungible assets are. */
const nativeObject = /^0x0*a$/

/** Nothing for a call that isn't written as transfers are. */
export function readTransfer({ function: id, arguments: args, type_arguments: types }: AptosPayload) {
  const isFungible = id === FUNGIBLE_TRANSFER_FUNC
  const [asset, to, units] = isFungible ? args : [types[0], ...args]
  const tokenAddress = id === APTOS_NATIVE_TRANSFER_FUNC ? APTOS_NATIVE_COIN : String(asset)
  if (typeof to !== 'string' || !/^\d+$/.test(String(units))) return undefined
  const isNative = isFungible ? nativeObject.test(tokenAddress) : tokenAddress === APTOS_NATIVE_COIN
  return { to, units: String(units), tokenAddress, isNative }
}
