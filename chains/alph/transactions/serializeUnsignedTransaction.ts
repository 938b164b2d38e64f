import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { VaultBackground } from '../../base/types'
import { callAlephium } from '../client/askAlephium'
import { EAlphTxType } from './encodedTx'
import type { EncodedTxAlph } from './encodedTx'
import { readUnsignedTx } from './readUnsignedTx'

type BuiltTx = { unsignedTx: string; txId: string; gasPrice: number; [field: string]: unknown }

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
  if (type === EAlphTxType.UnsignedTx) {
    const { txId, gasAmount, gasPrice } = readUnsignedTx(params.unsignedTx)
    return { unsignedTx: params.unsignedTx, txId, gasAmount, gasPrice: Number(gasPrice) }
  }
  const { signerAddress: _address, signerKeyType: fromPublicKeyType, ...request } = params
  const question = { fromPublicKey, fromPublicKeyType, ...request }
  const answer = await callAlephium({ ...network, ...calls[type], params: [question] })
  const built = isPlainObject(answer) ? answer : {}
  const { unsignedTx, txId, gasPrice } = built
  if (typeof unsignedTx !== 'string' || typeof txId !== 'string') {
    throw new KelvraLocalError('The node built no transaction')
  }
  return { ...built, unsignedTx, txId, gasPrice: Number(gasPrice) }
}

/** As the network's node reads it. */
export const deserializeUnsignedTransaction = ({
  unsignedTx,
  ...network
}: {
  unsignedTx: string
  networkId: string
  backgroundApi: VaultBackground
}): Promise<unknown> =>
  callAlephium({
    ...network,
    path: 'transactions',
    method: 'postTransactionsDecodeUnsignedTx',
    params: [{ unsignedTx }],
  })
