/*
 * Checks that readPreviousTx can parse a Litecoin transaction that carries the MWEB mark, and that
 * the result still hashes to the transaction's id.
 */
import { Transaction } from '@scure/btc-signer'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readPreviousTx } from './readPreviousTx'

it("reads what Litecoin's private part pays to a legacy address", () => {
  const txid = 'ba77caa8cf10cacf9451d04d9f178572e23f5e3977b7e23799fea3cc78316e80'
  const rawTx =
    '020000000008019459e9805d7c35518f68650c5ec54b4bb1b08b447bbc612e95be9515f0a12fcf0000000000ffffffff02f66990410000000022582005f9e6763df029ef05c9f188c0ecaebe848890402300659518ae536c0dd13a1880d1f008000000001976a91443f85ed2e8fa12e11d848fde5dc8bf0d5972976088ac0000000000'
  // Bytes 4 and 5 are 00 and 08, so this takes the branch that cuts the mark out.
  const nonWitnessUtxo = readPreviousTx(bytesHelpers.hexToBytes(rawTx))
  // The amount is stored little-endian as 80d1f00800000000, which is 0x08f0d180, or 150,000,000.
  expect(nonWitnessUtxo.outputs[1]?.amount).toBe(150_000_000n)
  // Fails unless the transaction has this id.
  expect(new Transaction().addInput({ txid, index: 1, nonWitnessUtxo })).toBe(0)
})
