/*
 * Builds one payment twice, as a PSBT and as plain inputs and outputs, and expects the same rows
 * on the display for both. Both spend the output of `source`, a made-up earlier transaction, so
 * its id, script and amount tie the fixtures together. `hex` is the codec of the library here, not
 * the matcher from `MethodCase`.
 */
import { hex } from '@scure/base'
import { Address, OutScript, Transaction } from '@scure/btc-signer'
import { expect } from 'vitest'
import type { MethodCases } from './MethodCase'

/** "Grüezi". */
const messageHex = '4772c3bc657a69'
const coin = 'btc'
const path = "m/84'/0'/0'/0/0"
/**
 * The same path as numbers: 84 becomes 0x80000054. Adding keeps it positive, where a bitwise OR
 * would give a negative number.
 */
const address_n = [84, 0, 0].map((index) => index + 0x80000000).concat(0, 0)
const address = 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'
const friend = '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'
/**
 * The fee is what the outputs leave over: 90,000 − 30,000 − 50,000 = 10,000 satoshis, or 0.0001
 * BTC. The 50,000 return to the wallet and have no row.
 */
const shown = [friend, '0.0003 BTC', '0.0001 BTC']

const account = {
  path: "m/84'/0'/0'",
  xpub: 'zpub6rFR7y4Q2AijBEqTUquhVz398htDFrtymD9xYYfG1m4wAcvPhXNfE3EfH1r1ADqtfSdVCToUG868RvUUkgDKf31mGDtKsAYz2oz2AGutZYs',
}
/**
 * Both names hold the same text, as the account's key is already in its `zpub` form.
 */
const key = { ...account, xpubSegwit: account.xpub, node: expect.any(Object), root_fingerprint: 0x73c5da0a }

const script = OutScript.encode(Address().decode(address))
/**
 * `refTxs` in the signing case describes this transaction again by hand. A change here must be
 * made there too, or the hash no longer fits.
 */
const source = new Transaction({ allowUnknownInputs: true })
source.addInput({ txid: '01'.repeat(32), index: 0, finalScriptSig: new Uint8Array() })
source.addOutput({ script, amount: 90_000n })

const psbt = new Transaction()
const origin = { fingerprint: key.root_fingerprint, path: address_n }
const publicKey = hex.decode('0330d54fd0dd420a6e5f8d3624f5f3482cae350f79d5f0753bf5beef9c2d91af3c')
/**
 * Says which key of which wallet it belongs to. On the input it names the key to sign with, on the
 * second output it marks the change.
 */
const own = { bip32Derivation: [[publicKey, origin]] as [Uint8Array, typeof origin][] }
psbt.addInput({ txid: source.id, index: 0, witnessUtxo: { script, amount: 90_000n }, ...own })
psbt.addOutputAddress(friend, 30_000n)
psbt.addOutput({ script, amount: 50_000n, ...own })

const first = { network: 'btc', path: account.path, showOnKelvra: false }
const second = { network: 'evm', path: "m/44'/60'/0'/0/0", showOnKelvra: false }
const ethereum = { path: second.path, address: '0x9858EfFD232B4033E47d90003D41EC34EcaEda94' }
/**
 * Results stand in the order of the bundle, each repeating its request. Bitcoin's payload is an
 * account key, Ethereum's an address.
 */
const all = {
  params: { bundle: [first, second] },
  answer: [
    { ...first, success: true, payload: key },
    { ...second, success: true, payload: ethereum },
  ],
}

/**
 * Signatures vary in form only: a message's starts with a header byte from `27` to `2a`, followed
 * by 64 bytes. In the public key case only the second of two equal requests asks for the display,
 * so the key is expected there once.
 */
export const bitcoinCases = {
  allNetworkGetAddress: all,
  allNetworkGetAddressByLoop: all,

  btcGetAddress: { params: { path }, answer: { path, address }, shown: [address] },
  btcGetPublicKey: {
    params: { bundle: [{ path: account.path }, { path: account.path, showOnKelvra: true }] },
    answer: [key, key],
    shown: [account.xpub],
  },
  btcSignMessage: {
    params: { path, coin, messageHex },
    answer: { address, signature: expect.stringMatching(/^2[789a][\da-f]{128}$/) },
    shown: ['Grüezi'],
  },
  btcVerifyMessage: {
    params: {
      coin,
      address: '1F3sAm6ZtwLAUnj7d38pGFxtP3RVEvtsbV',
      messageHex: hex.encode(new TextEncoder().encode('This is an example of a signed message.')),
      signature:
        '1fd2f9c8b163b62d104c784fc85ad9093d55fcc32706d5ca9a888a0d9efc343063111922e994d065d48c0ad920a0d9a9d7b072f48b49afca3b0a15f45f163dd679',
    },
    answer: { message: 'Message verified' },
    shown: ['1F3sAm6ZtwLAUnj7d38pGFxtP3RVEvtsbV', 'This is an example of a signed message.'],
  },
  btcSignPsbt: {
    params: { coin, psbt: hex.encode(psbt.toPSBT()) },
    answer: { psbt: expect.stringMatching(/^70736274ff/) },
    shown,
  },
  btcSignTransaction: {
    params: {
      coin,
      inputs: [
        { address_n, prev_hash: source.id, prev_index: 0, amount: '90000', script_type: 'SPENDWITNESS' },
      ],
      outputs: [
        { address: friend, amount: '30000', script_type: 'PAYTOADDRESS' },
        { address_n, amount: '50000', script_type: 'PAYTOWITNESS' },
      ],
      refTxs: [
        {
          hash: source.id,
          version: 2,
          lock_time: 0,
          inputs: [{ prev_hash: '01'.repeat(32), prev_index: 0, script_sig: '', sequence: 0xffffffff }],
          bin_outputs: [{ amount: '90000', script_pubkey: hex.encode(script) }],
        },
      ],
    },
    answer: { serializedTx: expect.stringMatching(/^02000000/), signatures: [] },
    shown,
  },

  cipherKeyValue: {
    params: { path: "m/10016'/0'", key: 'Name', value: '00'.repeat(16), encrypt: true, askOnEncrypt: true },
    answer: { path: "m/10016'/0'", value: expect.stringMatching(/^[\da-f]{32}$/) },
    shown: ['Name'],
  },
} satisfies MethodCases
