/*
 * Tests the Bitcoin methods against a simulated device: addresses, extended keys, messages, PSBTs
 * and transactions. `sent` holds the messages that went out and `shown` the screens, so the tests
 * see both what was asked and what the user would have read. Some tests replace the device's
 * handlers to script a failure or a series of requests; the last one lets the simulated device
 * check a real transaction by itself.
 */
import { hex } from '@scure/base'
import { Address, OutScript, Transaction } from '@scure/btc-signer'
import { describe, expect, it } from 'vitest'
import { DeviceFailure } from '@simulated-device/firmware/DeviceSide'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import { getScriptType } from '@shared/accounts/scriptTypes'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { MessageOf } from '../../../protocol/messageTable'
import { getCoinInfo, getVersionBytes } from '../helpers/coins'
import { getHDPath } from '../helpers/paths'
import { BtcGetAddress } from './BtcGetAddress'
import { BtcGetPublicKey } from './BtcGetPublicKey'
import { BtcSignPsbt } from './BtcSignPsbt'
import { BtcSignTransaction } from './BtcSignTransaction'
import { BtcSignMessage } from './messages'

const path = "m/84'/0'/0'/0/0"

describe('addresses', () => {
  // The simulated device's public key at `path`. The test of several keys relies on that.
  const ownKey = '0330d54fd0dd420a6e5f8d3624f5f3482cae350f79d5f0753bf5beef9c2d91af3c'
  const shared = "m/48'/0'/0'/2'/0/0"

  it.each<[string, object, string, string]>([
    [path, {}, 'SPENDWITNESS', 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'],
    [path, { scriptType: 'SPENDADDRESS' }, 'SPENDADDRESS', '1JaUQDVNRdhfNsVncGkXedaPSM5Gc54Hso'],
    [shared, {}, 'SPENDADDRESS', ''],
  ])('at %s with %j are of the kind %s', async (at, options, script_type, address) => {
    const { run, sent } = createMethodRunner()
    // Matching against an empty object accepts any answer, so a row that gives no address checks
    // the sent message alone.
    expect(await run(BtcGetAddress, { path: at, ...options })).toMatchObject(address ? { address } : {})
    expect(sent).toMatchObject([{ message: { script_type, coin_name: 'Bitcoin' } }])
  })

  it('of several keys need this wallet’s own', async () => {
    const { run, sent } = createMethodRunner()
    const multisig = { m: 1, pubkeys: [ownKey] }
    const { address } = Object(await run(BtcGetAddress, { path, scriptType: 'SPENDMULTISIG', multisig }))
    // Pay-to-script-hash addresses of Bitcoin begin with 3.
    expect(address).toMatch(/^3/)
    // `ownKey` belongs to `path`, not to `shared`, so the device finds no key of its own in the
    // list.
    await expect(run(BtcGetAddress, { path: shared, multisig })).rejects.toThrow('none of the keys')
    // Here the path's SPENDMULTISIG is kept, because `multisig` came along. Without it, the table
    // above expects SPENDADDRESS for the same path.
    expect(sent.at(-1)).toMatchObject({ message: { script_type: 'SPENDMULTISIG' } })
  })
})

describe('extended keys', () => {
  it.each([
    ['Bitcoin', "m/48'", 0x0488b21e],
    ['LTC', "m/44'", 0x019da462],
    ['litecoin', "m/84'", 0x04b24746],
    ['litecoin', "m/86'", undefined],
    ['doge', "m/44'", 0x02facafd],
    ['doge', "m/48'", 0x0488b21e],
    ['doge', "m/84'", undefined],
    ['tbtc', "m/49'", 0x044a5262],
    ['bch', "m/44'", 0x0488b21e],
  ])('of %s at %s begin with %i', (coin, at, version) => {
    // One level is enough to tell the script type. Names are accepted in several forms, such as
    // "LTC" and "litecoin", and `undefined` means that the coin has no extended key of this type.
    expect(getVersionBytes(coin, getScriptType(getHDPath(at)))).toBe(version)
  })

  it('are refused for accounts that the coin hasn’t, and for unknown coins', async () => {
    const { run, sent } = createMethodRunner()
    const getKey = (at: string, coin?: string) => run(BtcGetPublicKey, { path: at, coin })
    // This one fails while the key is being written, which is after the device was asked.
    await expect(getKey("m/84'/3'/0'")).rejects.toThrow(
      'not support generate xpub for scriptType: SPENDWITNESS',
    )
    // Forgets the message of the refused key above, so that the last check counts just what
    // follows.
    sent.length = 0
    // An unknown coin and a path of no known coin both fail while the items are read, before the
    // device hears of them.
    await expect(getKey("m/84'/0'/0'", 'gold')).rejects.toThrow('Invalid coin name: gold')
    await expect(getKey("m/84'/7'/0'")).rejects.toThrow('Invalid path: ')
    expect(() => getCoinInfo(undefined, undefined)).toThrow('Invalid parameter')
    expect(sent).toEqual([])
  })

  it('need newer firmware, which the error names', async () => {
    const { run } = createMethodRunner({
      features: { ...exampleFeatures, kelvra_firmware_version: '4.13.9' },
    })
    const errorCode = HardwareErrorCode.CallMethodNeedUpgradeFirmware
    // `require` is the lowest version that would do. The device has 4.13.9, just below it.
    const error = { errorCode, params: { require: '4.14.0' } }
    await expect(run(BtcGetPublicKey, { path: "m/84'/0'/0'" })).rejects.toMatchObject(error)
  })
})

describe('messages', () => {
  it.each([
    [{ dAppSignType: 'ecdsa', noScriptType: false }, true, false],
    [{ dAppSignType: 'bip322-simple', noScriptType: true }, false, true],
    [{ noScriptType: true }, true, false],
    [{}, false, false],
  ])('are signed as asked for: %j', async (options, no_script_type, is_bip322_simple) => {
    const { run, sent } = createMethodRunner()
    // The sign type goes before `noScriptType`: "ecdsa" turns `no_script_type` on despite `false`,
    // and "bip322-simple" turns it off despite `true`. Without a sign type, the flag passes
    // through.
    await run(BtcSignMessage, { path, messageHex: '61', ...options })
    expect(sent).toMatchObject([{ message: { no_script_type, is_bip322_simple } }])
  })

  it('need newer firmware for sites only', async () => {
    // One step below the 4.9.3 that a sign type needs. The plain message further down has no lower
    // limit and goes through.
    const { run } = createMethodRunner({ features: { ...exampleFeatures, kelvra_firmware_version: '4.9.2' } })
    const message = { path, messageHex: '61' }
    await expect(run(BtcSignMessage, { ...message, dAppSignType: 'ecdsa' })).rejects.toThrow('4.9.3')
    await expect(run(BtcSignMessage, message)).resolves.toBeTruthy()
  })
})

it.each([
  ['TARNEL1S', { errorCode: HardwareErrorCode.BTCPsbtTooManyUtxos, params: { count: 5 } }],
  ['ULVO', { errorCode: HardwareErrorCode.RuntimeError }],
])('says on %s why it can’t read a PSBT', async (kelvra_device_type, error) => {
  const { run } = createMethodRunner({
    features: { ...exampleFeatures, kelvra_device_type },
    handlers: {
      // Both models fail with the same text, so a difference in the error comes from the method
      // and not from the device.
      SignPsbt: async () => {
        throw new DeviceFailure('Failure_DataError', 'PSBT parse failed')
      },
    },
  })
  await expect(run(BtcSignPsbt, { psbt: '00', coin: 'btc' })).rejects.toMatchObject(error)
})

describe('transactions', () => {
  const hash = 'ab'.repeat(32)
  const input = { address_n: [1], prev_hash: hash, prev_index: 0, amount: '5' }
  // Its input and output differ from those of `transaction`, so an answer taken from the wrong one
  // would show. The extra data is nine bytes long.
  const previous = {
    hash,
    version: -1,
    lock_time: 3,
    inputs: [{ prev_index: 7 }],
    bin_outputs: [{ amount: '5', script_pubkey: '51' }],
    extra_data: '000102030405060708',
  }
  const transaction = {
    coin: 'btc',
    inputs: [input],
    outputs: [{ address: 'a', amount: '4' }],
    refTxs: [previous],
  }

  /** A device that asks this, and then has signed. */
  const askFor = async (requests: MessageOf<'TxRequest'>[], changes: object = {}) => {
    const answers: unknown[] = []
    const { run } = createMethodRunner({
      handlers: {
        // Plays the device's part: it sends each request, keeps the `tx` of the reply, and then
        // finishes with the last piece and the signature.
        SignTx: async (_, device) => {
          for (const message of requests) {
            answers.push((await device.ask({ type: 'TxRequest', message }, 'TxAck')).message.tx)
          }
          const serialized = { serialized_tx: 'cd', signature_index: 0, signature: '02' }
          return { type: 'TxRequest', message: { request_type: 'TXFINISHED', serialized } }
        },
      },
    })
    return { ...(await run(BtcSignTransaction, { ...transaction, ...changes })), answers }
  }

  it('answers whatever the device wants to know, and puts its answer together', async () => {
    // `refTxs` has this hash in lower case, so the lookup has to ignore case.
    const tx_hash = hash.toUpperCase()
    const details = { tx_hash, request_index: 0 }
    const part = { extra_data_offset: 2, extra_data_len: 3 }
    // The first two requests have no `tx_hash` and are about the transaction itself; the other
    // four are about the previous one.
    const { answers, ...result } = await askFor([
      { request_type: 'TXINPUT', details: { request_index: 0 } },
      { request_type: 'TXOUTPUT', serialized: { serialized_tx: 'ab' } },
      { request_type: 'TXMETA', details },
      { request_type: 'TXINPUT', details },
      { request_type: 'TXOUTPUT', details },
      { request_type: 'TXEXTRADATA', details: { ...details, ...part } },
    ])
    // "ab" came along with the second request and "cd" with the end.
    expect(result).toEqual({ serializedTx: 'abcd', signatures: ['02'] })
    expect(answers).toMatchObject([
      { inputs: [input] },
      { outputs: transaction.outputs },
      { version: -1, lock_time: 3, inputs_cnt: 1, outputs_cnt: 1, extra_data_len: 9 },
      { inputs: previous.inputs },
      { bin_outputs: previous.bin_outputs },
      { extra_data: '020304' },
    ])
  })

  it.each<[string, MessageOf<'TxRequest'>]>([
    ['requestPrevTxInfo: Requested unknown tx: 00', { request_type: 'TXMETA', details: { tx_hash: '00' } }],
    ['Missing extra_data_len', { request_type: 'TXEXTRADATA', details: { tx_hash: hash } }],
    ['requestSignedTxInfo: Cannot read TXMETA', { request_type: 'TXMETA' }],
    ['requestSignedTxInfo: Unknown request type', {}],
    ['more than there is', { request_type: 'TXINPUT', details: { request_index: 1 } }],
    ['Unexpected null', { request_type: 'TXINPUT', serialized: { signature_index: 0 } }],
  ])('ends with "%s"', async (text, request) => {
    // One request is enough for each row. A missing length is noticed before a missing offset, and
    // a signature's index without the signature fails before the request is answered.
    await expect(askFor([request])).rejects.toThrow(text)
  })
})

it('shows all that leaves the account, and spends no coin that is another than the app says', async () => {
  const address = 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'
  const script = OutScript.encode(Address().decode(address))
  // A real transaction is built so that its id fits its content. The device works the id out again
  // from `refTx`, so an invented hash would be refused.
  const source = new Transaction({ allowUnknownInputs: true })
  source.addInput({ txid: '01'.repeat(32), index: 0, finalScriptSig: new Uint8Array() })
  source.addOutput({ script, amount: 90_000n })
  // Has to repeat `source` field by field, or the ids would differ.
  const refTx = {
    hash: source.id,
    version: 2,
    lock_time: 0,
    inputs: [{ prev_hash: '01'.repeat(32), prev_index: 0, script_sig: '', sequence: 0xffffffff }],
    bin_outputs: [{ amount: '90000', script_pubkey: hex.encode(script) }],
  }
  const input = { address_n: getHDPath(path), prev_hash: source.id, prev_index: 0, amount: '90000' }
  // Each call gets a device of its own, so `shown` holds the screens of one signing. The promise
  // is returned without waiting, as some callers expect it to fail and look at the screens
  // afterwards.
  const sign = (changes: object, refChanges: object = {}, output: object = { address }) => {
    const { run, shown } = createMethodRunner()
    const signing = run(BtcSignTransaction, {
      coin: 'btc',
      inputs: [{ ...input, script_type: 'SPENDWITNESS', ...changes }],
      outputs: [{ ...output, amount: '50000' }],
      refTxs: [{ ...refTx, ...refChanges }],
    })
    return { signing, shown }
  }
  const countRows = async (output: object) => {
    const { signing, shown } = sign({}, {}, output)
    await signing
    return shown.flatMap(({ rows }) => rows).length
  }
  // Change is no payment. What another account of the wallet gets is one.
  const change = ["m/84'/0'/0'/1/0", "m/84'/0'/1'/1/0", "m/84'/0'/0'/7/0"].map(getHDPath)
  const counts = []
  for (const output of [{ address }, ...change.map((address_n) => ({ address_n }))]) {
    counts.push(await countRows(output))
  }
  // A payment takes two rows more than change. Only "m/84'/0'/0'/1/0" counts as change here: the
  // second path is in another account, and the third has 7 where change has 1.
  expect(counts).toEqual([3, 1, 3, 3])

  // Goes with an input that also says 60000. The two amounts then agree, but the id no longer fits
  // the altered output.
  const cheap = { bin_outputs: [{ amount: '60000', script_pubkey: hex.encode(script) }] }
  // A row has the expected text, what changes in the input, and what changes in the previous
  // transaction. The third claims a key that the output doesn't pay; the fourth points to a second
  // output, and there is just one.
  const lies: [string, object, object?][] = [
    ['another value', { amount: '60000' }],
    ['wrong txid', { amount: '60000' }, cheap],
    ['another key', { address_n: getHDPath("m/84'/0'/0'/0/1") }],
    ['never paid', { prev_index: 1 }],
  ]
  for (const [text, ...changes] of lies) {
    const { signing, shown } = sign(...changes)
    await expect(signing).rejects.toThrow(text)
    // The lie is found before the user is asked to confirm anything.
    expect(shown).toEqual([])
  }
})
