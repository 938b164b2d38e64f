import { web3Errors } from '@bridge/web3Errors'
import { readQuantity } from '@chains/base/numbers/readQuantity'
import { readEncodedTx } from '@chains/evm/transactions/readEncodedTx'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { isAddress } from './isAddress'
import { readOrRefuse } from '../readOrRefuse'

/** Sites write them as numbers, too. */
const quantities = ['value', 'gas', 'gasLimit', 'gasPrice', 'maxFeePerGas', 'maxPriorityFeePerGas'] as const

/** Without them it would be another transaction than the site asks for. */
const unknownParts = ['authorizationList', 'blobs', 'blobVersionedHashes']

const isPositive = (value: unknown) => Number(value) > 0

/** What a site wants to have sent, as the confirmation takes it. The wallet chooses what is left out. */
export function readSiteTransaction({
  transaction,
  from,
  chainId,
}: {
  transaction: unknown
  /** The connected account. */
  from: string
  /** Of the network on which it is connected. */
  chainId: string
}): EvmEncodedTx {
  if (!isPlainObject(transaction)) throw web3Errors.rpc.invalidParams('A transaction is needed')
  const { nonce, gasPrice, ...fields } = transaction
  if (unknownParts.some((name) => fields[name] != null)) {
    throw web3Errors.rpc.invalidParams('The wallet does not send this kind of transaction')
  }
  if (fields.to && !isAddress(fields.to)) throw web3Errors.rpc.invalidParams('The recipient is no address')
  return readOrRefuse(() => {
    const wanted: Record<string, unknown> = { ...fields, ...(isPositive(gasPrice) && { gasPrice }) }
    for (const name of quantities) {
      if (wanted[name] === '') delete wanted[name]
      else if (wanted[name] != null)
        wanted[name] = `0x${readQuantity({ name, value: wanted[name] }).toString(16)}`
    }
    const { chainId: wantedId } = fields
    if (wantedId != null && readQuantity({ name: 'chainId', value: wantedId }) !== BigInt(chainId)) {
      throw new Error('The transaction is for another chain than the one in use')
    }
    return readEncodedTx({ ...wanted, from, ...(isPositive(nonce) && { nonce }) })
  })
}
