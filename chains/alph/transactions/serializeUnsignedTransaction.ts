/*
 * Gets the bytes to sign: from the network's node, or from the request itself if a site had them
 * built. The node's answer is checked for its two needed texts, and its price is made a number. If
 * it names a contract's address, that is kept in memory under the transaction's id, where
 * `findContractAddress` can look it up later. The addresses don't outlive the running program.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import type { VaultBackground } from '../../base/types'
import { callAlephium } from '../client/askAlephium'
import { EAlphTxType } from './encodedTx'
import type { EncodedTxAlph } from './encodedTx'
import { readUnsignedTx } from './readUnsignedTx'

type BuiltTx = { unsignedTx: string; txId: string; gasPrice: number; [field: string]: unknown }

/** By the id of the transaction that makes the contract. The node tells it while it builds, and never again. */
const contractAddresses = new Map<string, string>()
const keptAddresses = 100

/**
 * Undefined for a transaction that wasn't built here, and for one whose address has been dropped
 * since.
 */
export const findContractAddress = (txId: string): string | undefined => contractAddresses.get(txId)

function keepContractAddress({ txId, contractAddress }: BuiltTx): void {
  if (typeof contractAddress !== 'string') return
  contractAddresses.set(txId, contractAddress)
  // A `Map` lists its keys in the order they were first set, so the first is the oldest. The 101st
  // address pushes it out, which brings the map back to 100.
  const [oldest = ''] = contractAddresses.keys()
  if (contractAddresses.size > keptAddresses) contractAddresses.delete(oldest)
}

/**
 * `UnsignedTx` has no entry, because it returns before the lookup.
 */
const calls = {
  Transfer: { path: 'transactions', method: 'postTransactionsBuild' },
  DeployContract: { path: 'contracts', method: 'postContractsUnsignedTxDeployContract' },
  ExecuteScript: { path: 'contracts', method: 'postContractsUnsignedTxExecuteScript' },
}

/** Has the network's node build a transaction, which chooses the coins. Nothing in it is checked here. */
export async function serializeUnsignedTransaction({
  encodedTx: { type, params },
  publicKey: fromPublicKey,
  ...network
}: {
  encodedTx: EncodedTxAlph
  publicKey: string
  networkId: string
  backgroundApi: VaultBackground
}): Promise<BuiltTx> {
  // No node is asked here: id and fee are read from the bytes, which throws if they aren't a whole
  // transaction.
  if (type === EAlphTxType.UnsignedTx) {
    const { txId, gasAmount, gasPrice } = readUnsignedTx(params.unsignedTx)
    return { unsignedTx: params.unsignedTx, txId, gasAmount, gasPrice: Number(gasPrice) }
  }
  // The node gets the public key in place of the address, and the key's type under another name.
  // The rest goes out as it is.
  const { signerAddress: _address, signerKeyType: fromPublicKeyType, ...request } = params
  const question = { fromPublicKey, fromPublicKeyType, ...request }
  const answer = await callAlephium({ ...network, ...calls[type], params: [question] })
  const built = readFields(answer)
  const { unsignedTx, txId, gasPrice } = built
  if (typeof unsignedTx !== 'string' || typeof txId !== 'string') {
    throw new UnreadableAnswerError('The node built no transaction')
  }
  // The checked values come after the spread, and the price replaces the node's own, which may be
  // text.
  const tx = { ...built, unsignedTx, txId, gasPrice: Number(gasPrice) }
  keepContractAddress(tx)
  return tx
}
