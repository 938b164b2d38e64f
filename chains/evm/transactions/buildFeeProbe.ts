import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import { checkIsEvmNativeTransfer } from '../decoder/checkIsEmptyData'

/**
 * The part of a transaction that its gas depends on. Of a plain payment the smallest one will do: the whole balance
 * leaves nothing for a fee, and the node would refuse to estimate it. A contract that is paid needs more gas than one
 * that isn't, so that it can't be nothing.
 */
export function buildFeeProbe({
  encodedTx,
  networkId,
}: {
  encodedTx: EvmEncodedTx
  networkId: string
}): EvmEncodedTx {
  const { chainId, nonce, from, to, data, accessList, value = '0x0' } = encodedTx
  const probe = { chainId, nonce, from, to, data, accessList }
  if (!checkIsEvmNativeTransfer({ tx: encodedTx })) return { ...probe, value }
  // This network estimates payments of nothing wrongly.
  const isPayment = networkId === presetNetworksMap.fevm.id || readQuantity({ name: 'value', value }) > 0n
  return { ...probe, value: isPayment ? '0x1' : '0x0' }
}
