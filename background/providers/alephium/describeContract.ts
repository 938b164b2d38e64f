/*
 * Looks up the contract's address by transaction id and derives the contract id from that address;
 * without an address, neither key is in the result.
 */
import { binToHex, contractIdFromAddress } from '@alephium/web3'
import { findContractAddress } from '@chains/alph/transactions/serializeUnsignedTransaction'

/** The contract that a sent transaction makes. */
export function describeContract({ txId }: { txId: string }): {
  contractAddress?: string
  contractId?: string
} {
  const contractAddress = findContractAddress(txId)
  return contractAddress === undefined
    ? {}
    : { contractAddress, contractId: binToHex(contractIdFromAddress(contractAddress)) }
}
