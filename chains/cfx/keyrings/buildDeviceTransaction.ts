/*
 * Puts a transaction into the form that the device's SDK takes: the recipient as hex instead of
 * the network's own writing, and an empty text where there is none.
 */
import type { ConfluxTransaction } from '@hardware-sdk/core/methods/accountChains/conflux'
import { readQuantity } from '../../base/numbers/readQuantity'
import { toHexAddress } from '../addresses/cfxAddress'
import type { CfxEncodedTx } from '../transactions/encodedTx'

export function buildDeviceTransaction({
  encodedTx,
  chainId,
}: {
  encodedTx: CfxEncodedTx
  chainId: string
}): ConfluxTransaction {
  const { to, data = '0x', gas, gasLimit } = encodedTx
  // Quantities can come as numbers or texts, and the device gets them as hex: a nonce of 10
  // becomes "0xa", and a missing field "0x0".
  const toHex = (name: 'epochHeight' | 'storageLimit' | 'nonce' | 'gasPrice' | 'value') =>
    `0x${readQuantity({ name, value: encodedTx[name] ?? 0 }).toString(16)}`
  return {
    to: to ? toHexAddress({ address: to, chainId }) : '',
    data,
    gas,
    gasLimit,
    chainId: Number(chainId),
    epochHeight: toHex('epochHeight'),
    storageLimit: toHex('storageLimit'),
    nonce: toHex('nonce'),
    gasPrice: toHex('gasPrice'),
    value: toHex('value'),
  }
}
