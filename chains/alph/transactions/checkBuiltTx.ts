/*
 * Decodes the bytes that a node built and throws unless account, network, fee, payments and script
 * fit the request. Payments on both sides are brought into one sorted text, so neither the order
 * of outputs nor their splitting matters. The decoded transaction is given back, so a caller can
 * use an id that comes from the checked bytes.
 */
import { addressWithoutExplicitGroupIndex } from '@alephium/web3'
import { KelvraLocalError, UnreadableAnswerError } from '@shared/errors'
import { checkDeployScript } from './checkDeployScript'
import { EAlphTxType } from './encodedTx'
import type { AlphDestination, EncodedTxAlph } from './encodedTx'
import { readUnsignedTx } from './readUnsignedTx'
import type { ReadableTx } from './readUnsignedTx'

/**
 * It never returns, so it can also stand as a branch of a conditional expression.
 */
const refuse = (what: string): never => {
  throw new UnreadableAnswerError(`The node built a transaction with another ${what} than asked for`)
}

/** Holds what a node has built against what the user agreed to. Change comes back to the account, and is all right. */
export function checkBuiltTx({
  encodedTx: { type, params },
  unsignedTx,
  address,
  isTestnet,
}: {
  encodedTx: EncodedTxAlph
  unsignedTx: string
  address: string
  isTestnet: boolean
}): ReadableTx {
  const tx = readUnsignedTx(unsignedTx)
  if (params.signerAddress !== address) {
    throw new KelvraLocalError(`The transaction is from ${params.signerAddress}, not from ${address}`)
  }
  if (tx.networkId !== (isTestnet ? 1 : 0)) refuse('network')
  // The user has seen these very bytes.
  if (type === EAlphTxType.UnsignedTx) return params.unsignedTx === unsignedTx ? tx : refuse('content')

  // The built transaction always has both values, so a request that leaves one out is refused,
  // too. The price is compared as text.
  if (tx.gasAmount !== params.gasAmount || tx.gasPrice !== params.gasPrice) refuse('fee')
  // Scripts and new contracts are to pay nobody through fixed outputs, so for them anything beyond
  // change is refused.
  const wanted = type === EAlphTxType.Transfer ? params.destinations : []
  if (describePayments(tx.fixedOutputs, address) !== describePayments(wanted, address)) {
    refuse('recipient or amount')
  }
  switch (type) {
    case EAlphTxType.Transfer:
      if (tx.scriptOpt !== undefined) refuse('script')
      break
    case EAlphTxType.ExecuteScript:
      // A transaction without a script has `undefined` here, which equals no bytecode.
      if (tx.scriptOpt !== params.bytecode.toLowerCase()) refuse('script')
      break
    case EAlphTxType.DeployContract:
      if (!checkDeployScript({ script: tx.scriptOpt ?? '', params })) refuse('contract')
  }
  return tx
}

/** Who gets what, however many outputs it takes. What the account itself can spend at once is left out. */
function describePayments(outputs: AlphDestination[], own: string): string {
  const sums = new Map<string, bigint>()
  for (const { address, attoAlphAmount, tokens = [], lockTime = 0 } of outputs) {
    const recipient = addressWithoutExplicitGroupIndex(address)
    // A locked output to the account itself still counts, as the user can't spend it at once.
    if (recipient === own && lockTime === 0) continue
    // Coins are summed under an empty id beside the tokens. Outputs of 3 and 4 to one address with
    // the same lock time become one line with 7, just like a single output of 7.
    for (const { id, amount } of [{ id: '', amount: attoAlphAmount }, ...tokens]) {
      const key = `${recipient} ${lockTime} ${id}`
      sums.set(key, (sums.get(key) ?? 0n) + BigInt(amount))
    }
  }
  return [...sums]
    .map(([key, sum]) => `${key} ${sum}`)
    .toSorted()
    .join('\n')
}
