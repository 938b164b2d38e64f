import { Script } from '@scure/btc-signer'
import type { Transaction } from '@scure/btc-signer'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { BtcSigner } from './findSigners'

const SIGHASH_ALL = 1

type Params = { transaction: Transaction; index: number; signer: BtcSigner }

/** Other programs leave out what follows from the account's own key. */
export function signInput({
  transaction,
  index,
  signer: { privateKey, payment },
  sighashTypes,
}: Params & { sighashTypes?: number[] }): void {
  const { witnessUtxo, redeemScript, tapInternalKey } = transaction.getInput(index)
  const isOwn = witnessUtxo?.script.join() === payment.script.join()
  if (isOwn && payment.redeemScript && !redeemScript) {
    transaction.updateInput(index, { redeemScript: payment.redeemScript }, true)
  }
  if (isOwn && payment.tapInternalKey && !tapInternalKey) {
    transaction.updateInput(index, { tapInternalKey: payment.tapInternalKey }, true)
  }
  transaction.signIdx(privateKey, index, sighashTypes)
}

/**
 * Bitcoin Cash signs legacy coins over the digest that Bitcoin keeps for segwit ones (BIP-143), marked by
 * SIGHASH_FORKID so that no signature counts on both chains.
 */
export function signForkInput({
  transaction,
  index,
  signer: { privateKey, publicKey, payment },
  forkId,
}: Params & { forkId: number }): void {
  const { amount } = checkIsDefined(transaction.getInput(index).witnessUtxo)
  const hashType = SIGHASH_ALL | forkId
  const digest = transaction.preimageWitnessV0(index, payment.script, hashType, amount)
  const signature = secp256k1.sign(digest, privateKey, { prehash: false, format: 'der' })
  const finalScriptSig = Script.encode([Uint8Array.of(...signature, hashType), publicKey])
  transaction.updateInput(index, { finalScriptSig }, true)
}
