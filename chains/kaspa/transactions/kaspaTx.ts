import { InvalidAddress } from '@shared/errors'
import { readAddress } from '../addresses/kaspaAddress'
import type { EncodedTxKaspa, KaspaUtxo } from './encodedTx'

/** Scripts are hex, amounts in sompi. */
export type KaspaOutput = { script: string; amount: bigint }

/** As it gets into a block, but for the signatures. Each input has the output that it spends. */
export type KaspaTx = {
  inputs: (KaspaOutput & Pick<KaspaUtxo, 'txid' | 'vout'>)[]
  outputs: KaspaOutput[]
}

export const sumAmounts = (parts: readonly { amount: bigint }[]): bigint =>
  parts.reduce((sum, { amount }) => sum + amount, 0n)

export const getFee = ({ price, limit }: EncodedTxKaspa['feeInfo']): bigint => BigInt(price) * BigInt(limit)

export const toInput = ({ txid, vout, satoshis, scriptPubKey: script }: KaspaUtxo) => ({
  txid,
  vout,
  amount: BigInt(satoshis),
  script,
})

export function toOutput({ address, amount }: { address: string; amount: bigint }): KaspaOutput {
  const found = readAddress(address)
  if ('problem' in found) throw new InvalidAddress()
  return { script: found.script, amount }
}

/** With change, if the payments and the fee leave any. */
export function toTransaction({
  encodedTx,
  fee = getFee(encodedTx.feeInfo),
}: {
  encodedTx: EncodedTxKaspa
  fee?: bigint
}): KaspaTx {
  const inputs = encodedTx.inputs.map(toInput)
  const payments = encodedTx.outputs.map(({ address, value }) => toOutput({ address, amount: BigInt(value) }))
  const amount = sumAmounts(inputs) - sumAmounts(payments) - fee
  const change = toOutput({ address: encodedTx.changeAddress, amount })
  return { inputs, outputs: amount === 0n ? payments : [...payments, change] }
}
