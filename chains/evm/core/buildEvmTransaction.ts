import { Transaction } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'

/** EIP-1559 with its fees, else EIP-2930 with an access list, else legacy. */
function getTransactionType({ maxFeePerGas, maxPriorityFeePerGas, accessList }: EvmEncodedTx): 0 | 1 | 2 {
  if (maxFeePerGas || maxPriorityFeePerGas) return 2
  return accessList ? 1 : 0
}

/**
 * The transaction that gets signed. Nothing is filled in but the value and the data: a nonce or a fee that is missing
 * would otherwise be signed as zero.
 */
export function buildEvmTransaction({
  encodedTx,
  chainId,
}: {
  encodedTx: EvmEncodedTx
  chainId: string
}): Transaction {
  const required = (name: 'nonce' | 'gasPrice' | 'maxFeePerGas' | 'maxPriorityFeePerGas') => {
    if (encodedTx[name] == null) throw new KelvraLocalError(`EVM transaction: ${name} is missing`)
    return readQuantity({ name, value: encodedTx[name] })
  }
  const gasLimit = encodedTx.gasLimit ?? encodedTx.gas
  if (gasLimit == null) throw new KelvraLocalError('EVM transaction: gasLimit is missing')

  const ownChainId = readQuantity({ name: 'chainId', value: chainId })
  const { chainId: wantedChainId = chainId } = encodedTx
  if (readQuantity({ name: 'chainId', value: wantedChainId }) !== ownChainId) {
    throw new KelvraLocalError(`EVM transaction: made for chain ${wantedChainId}, not for ${chainId}`)
  }

  const type = getTransactionType(encodedTx)
  return Transaction.from({
    type,
    chainId: ownChainId,
    // Some chains have a checksum of their own, which the library would refuse.
    to: encodedTx.to?.toLowerCase() || null,
    value: readQuantity({ name: 'value', value: encodedTx.value ?? '0x0' }),
    data: encodedTx.data || '0x',
    nonce: Number(required('nonce')),
    gasLimit: readQuantity({ name: 'gasLimit', value: gasLimit }),
    ...(type === 0 ? {} : { accessList: encodedTx.accessList ?? [] }),
    ...(type === 2
      ? { maxFeePerGas: required('maxFeePerGas'), maxPriorityFeePerGas: required('maxPriorityFeePerGas') }
      : { gasPrice: required('gasPrice') }),
  })
}
