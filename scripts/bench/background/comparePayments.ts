/*
 * Times the wallet's choice among 1000 coins for one payment against `selectUTXO` of the bare
 * library. Both get the same amounts and the same value to pay, and a single address serves as
 * owner, recipient and change.
 */
import { p2wpkh, selectUTXO } from '@scure/btc-signer'
import { selectCoins } from '@chains/display/coins/selectCoins'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import { compare } from './compare'

/**
 * A compressed public key of 33 bytes: the prefix 2, then 31 zeros and a 1 as the x coordinate.
 */
const { address: ownAddress = '', script } = p2wpkh(Uint8Array.of(2, ...new Uint8Array(31), 1))
const output = { address: ownAddress, scriptLength: script.length, dustLimit: '294' }
const txid = '01'.repeat(32)
/**
 * From 10,000 to 10,999. Even the largest coins make a payment of 5,000,000 take at least 455 of
 * them.
 */
const amounts = Array.from({ length: 1000 }, (_, index) => BigInt(10_000 + index))
const value = 5_000_000n

/** Choosing the coins of a payment, as each change of its fee does. */
export const comparePayments = () =>
  compare({
    ours: async () =>
      selectCoins({
        inputsForCoinSelect: amounts.map((amount, vout) => ({
          txId: txid,
          vout,
          amount: amount.toString(),
          address: ownAddress,
          path: '',
          encoding: EAddressEncodings.P2WPKH,
        })),
        outputsForCoinSelect: [
          { ...output, type: EOutputsTypeForCoinSelect.Payment, value: value.toString() },
        ],
        changeForCoinSelect: { ...output, path: '' },
        feeRate: '2.5',
      }),
    bare: async () =>
      selectUTXO(
        amounts.map((amount, index) => ({ txid, index, witnessUtxo: { script, amount } })),
        [{ address: ownAddress, amount: value }],
        'default',
        { changeAddress: ownAddress, feePerByte: 3n },
      ),
  })
