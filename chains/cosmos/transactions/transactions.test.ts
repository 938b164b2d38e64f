/*
 * Holds the wallet's reading, converting, fee changes and signing of Cosmos transactions against
 * what the CosmJS libraries make of the same data. Most cases start from a plain sign document,
 * pass it through `readEncodedTx`, and then look at the listed messages, the bytes to sign or the
 * decoded signed transaction. The addresses, coin, key and signature at the top are shared by the
 * tests, which copy them where they need a variant.
 */
import { toBech32 } from '@cosmjs/encoding'
import { makeAuthInfoBytes, makeSignBytes, makeSignDoc, Registry } from '@cosmjs/proto-signing'
import { AminoTypes, createDefaultAminoConverters, defaultRegistryTypes } from '@cosmjs/stargate'
import { AuthInfo, TxBody } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { MsgExecuteContract } from 'cosmjs-types/cosmwasm/wasm/v1/tx'
import { MsgTransfer } from 'cosmjs-types/ibc/applications/transfer/v1/tx'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { convertAminoMsgToDirect } from './convertAminoMsgToDirect'
import { getFee, setFee } from './fee'
import { generateSignBytes } from './generateSignBytes'
import { listMessages } from './listMessages'
import { readEncodedTx } from './readEncodedTx'
import { deserializeTx, serializeSignedTx } from './signedTx'

const { bytesToHex, bytesToText, hexToBytes } = bytesHelpers
const registry = new Registry(defaultRegistryTypes)
const aminoTypes = new AminoTypes(createDefaultAminoConverters())

/**
 * Twenty equal bytes make an address with a valid checksum, and the byte tells the accounts apart.
 * The same byte under another prefix gives the same account on another chain, as with `own` and
 * the receiver in `transfer`.
 */
const write = (prefix: string, byte: number) => toBech32(prefix, new Uint8Array(20).fill(byte), 90)
const [own, friend, validator] = [write('cosmos', 1), write('cosmos', 2), write('cosmosvaloper', 3)]
const coin = { denom: 'uatom', amount: '5' }
/**
 * A compressed key has 33 bytes: the leading 02 and 32 more.
 */
const publicKey = { pubKey: `02${'11'.repeat(32)}` }
/**
 * Nothing in these tests verifies a signature, so 64 equal bytes will do.
 */
const signature = { signatures: [new Uint8Array(64).fill(7)] }

const transfer = {
  source_port: 'transfer',
  source_channel: 'channel-141',
  token: coin,
  sender: own,
  receiver: write('osmo', 1),
  timeout_height: { revision_number: '1', revision_height: '99' },
  timeout_timestamp: '1800000000000000000',
  memo: 'hello',
}
const stake = { delegator_address: own, validator_address: validator, amount: coin }

// The second transfer has an empty `timeout_height`, so both revision numbers are missing and have
// to be written as the library writes their defaults.
it.each([
  ['cosmos-sdk/MsgSend', { from_address: own, to_address: friend, amount: [coin] }],
  ['cosmos-sdk/MsgTransfer', transfer],
  ['cosmos-sdk/MsgTransfer', { ...transfer, timeout_height: {} }],
  ['cosmos-sdk/MsgDelegate', stake],
  ['cosmos-sdk/MsgUndelegate', stake],
  ['cosmos-sdk/MsgWithdrawDelegationReward', { delegator_address: own, validator_address: validator }],
  [
    'cosmos-sdk/MsgBeginRedelegate',
    {
      delegator_address: own,
      validator_src_address: validator,
      validator_dst_address: validator,
      amount: coin,
    },
  ],
  ['cosmos-sdk/MsgVote', { proposal_id: '42', voter: own, option: 3 }],
])('writes %s as the chain’s library does', (type, value) => {
  // The expected bytes come from the library's own converters and registry. They are compared
  // whole, so a field that is left out, out of order or written though it has its default value
  // makes the test fail.
  const message = aminoTypes.fromAmino({ type, value })
  const bytes = bytesToHex(registry.encode(message))
  expect(convertAminoMsgToDirect({ type, value })).toEqual({ typeUrl: message.typeUrl, value: bytes })
})

it('sends what a site had signed in the older way, but for messages that it doesn’t know', () => {
  const call = { sender: own, contract: friend, msg: { swap: { min: '1' } }, funds: [coin] }
  const txWrapper = readEncodedTx({
    signDoc: {
      chain_id: 'juno-1',
      account_number: '1',
      sequence: '3',
      fee: { amount: [coin], gas: '200000' },
      msgs: [
        { type: 'wasm/MsgExecuteContract', value: call },
        { type: 'site/Unknown', value: { a: 1 } },
      ],
      memo: '',
    },
  })
  const { txBody, authInfo } = deserializeTx(serializeSignedTx({ txWrapper, signature, publicKey }))
  // Two messages go in and one comes out, as `site/Unknown` has no conversion.
  expect(txBody.messages).toHaveLength(1)
  const { msg, funds } = MsgExecuteContract.decode(txBody.messages[0]?.value ?? new Uint8Array())
  // The contract's call is JSON inside a bytes field, so it is compared as text, which also fixes
  // the order and spacing of its keys.
  expect([bytesToText(msg), funds]).toEqual(['{"swap":{"min":"1"}}', [coin]])
  // The texts '3' and '200000' of the sign document have become 64-bit integers, which are bigints
  // in the decoded form.
  expect(authInfo).toMatchObject({ signerInfos: [{ sequence: 3n }], fee: { gasLimit: 200_000n } })
  // The list still shows the unknown message that the sent transaction lacks, since it was signed
  // too. Its name is what follows the slash, its raw value serves as details, and it claims no
  // moved coins.
  expect(listMessages(txWrapper)).toEqual([
    {
      name: 'MsgExecuteContract',
      isTransfer: false,
      moved: { from: own, to: friend, coins: [coin] },
      details: '{"swap":{"min":"1"}}',
    },
    { name: 'Unknown', isTransfer: false, details: '{"a":1}' },
  ])
})

/**
 * Lists the messages of an amino document that holds a single one. Fields in `value` come after
 * the default sender and contract and replace them, and whatever else is passed, such as a tip,
 * lands in the document itself.
 */
const describeAmino = ({
  type = 'wasm/MsgExecuteContract',
  value,
  ...parts
}: {
  type?: string
  value: object
  tip?: object
}) => {
  const msgs = [{ type, value: { sender: own, contract: friend, ...value } }]
  const fee = { amount: [], gas: '1' }
  const signDoc = { chain_id: 'a', account_number: '1', sequence: '3', fee, msgs, memo: '', ...parts }
  return listMessages(readEncodedTx({ signDoc }))
}

it('shows the coins that a contract of Secret Network gets beside what only it can read', () => {
  // Here `msg` is a text instead of an object, and the coins come under `sent_funds` instead of
  // `funds`.
  const [call] = describeAmino({ value: { msg: 'c2VjcmV0', sent_funds: [coin] } })
  expect(call?.moved).toEqual({ from: own, to: friend, coins: [coin] })
})

// A plain memo leaves the transfer explained. One that asks for forwarding could send the coins
// further than the receiver, so `isExplained` has to stay undefined, though the receiver and the
// memo are still shown.
it.each([
  ['104578', true],
  [JSON.stringify({ forward: { receiver: friend, port: 'transfer', channel: 'channel-0' } }), undefined],
])('knows where coins for another chain end with the memo %s: %s', (memo, isExplained) => {
  const value = { receiver: own, token: coin, memo }
  const [transfer] = describeAmino({ type: 'cosmos-sdk/MsgTransfer', value })
  expect(transfer).toMatchObject({ moved: { to: own, coins: [coin] }, details: memo })
  expect(transfer?.isExplained).toBe(isExplained)
})

it('refuses what would take coins that nobody sees', () => {
  const write = (messages: { typeUrl: string; value: Uint8Array }[], authInfo = {}) => {
    const bodyBytes = bytesToHex(TxBody.encode(TxBody.fromPartial({ messages })).finish())
    const authInfoBytes = bytesToHex(AuthInfo.encode(AuthInfo.fromPartial(authInfo)).finish())
    return readEncodedTx({ signDoc: { bodyBytes, authInfoBytes, chainId: 'a', accountNumber: '1' } })
  }
  // The chain reads the amount of the first and the unit of both.
  const twice = [coin, { denom: coin.denom, amount: '' }].map((token) =>
    MsgTransfer.encode(MsgTransfer.fromPartial({ token })).finish(),
  )
  // Two encodings of a message joined together are still valid protobuf and decode as one message,
  // here with its `token` field given twice. Readers may settle that differently, so it is
  // refused.
  const message = { typeUrl: MsgTransfer.typeUrl, value: Buffer.concat(twice) }
  expect(() => listMessages(write([message]))).toThrow('can’t be read')
  const tip = { amount: [coin], tipper: own }
  // A tip takes coins beside the fee and the messages. It is refused in both kinds of document:
  // here inside the encoded auth info, below as a field of the amino one.
  expect(() => listMessages(write([], { tip }))).toThrow('tip')
  expect(() => describeAmino({ value: { msg: {}, funds: [] }, tip })).toThrow('tip')
  const { signDoc } = write([], { fee: { amount: [coin] } })
  // Narrows the type for the compiler; `write` builds a document in bytes.
  if (!('authInfoBytes' in signDoc)) throw new Error('Not in the newer way')
  // Repeating the hex repeats the encoded auth info, so its fee is there twice, as the token was
  // above.
  const authInfoBytes = signDoc.authInfoBytes.repeat(2)
  expect(() => getFee(readEncodedTx({ signDoc: { ...signDoc, authInfoBytes } }))).toThrow('can’t be read')
})

it('says whom a site chose in bytes, and claims to know nothing where the chain would read them otherwise', () => {
  const { typeUrl, value } = registry.encodeAsAny(
    aminoTypes.fromAmino({ type: 'cosmos-sdk/MsgUndelegate', value: stake }),
  )
  // Wraps the given message bytes in a body with no other message and returns the one entry listed
  // for it.
  const describe = (bytes: Uint8Array) => {
    const body = TxBody.fromPartial({ messages: [{ typeUrl, value: bytes }] })
    const bodyBytes = bytesToHex(TxBody.encode(body).finish())
    return listMessages(
      readEncodedTx({ signDoc: { bodyBytes, authInfoBytes: '', chainId: 'a', accountNumber: '1' } }),
    )[0]
  }
  const text = JSON.stringify({ delegatorAddress: own, validatorAddress: validator, amount: coin })
  // The bytes decode without doubt, so the details are the message as JSON, under the protobuf
  // names of its fields rather than the amino ones.
  expect(describe(value)).toMatchObject({ details: text, isExplained: true })
  // An empty amount after it.
  const twice = Uint8Array.from([...value, 0x1a, 0])
  // The tag 0x1a stands for field 3 with a length, and the 0 gives it no content. Now that the
  // amount is there twice, the entry falls back to the raw hex, and `toEqual` makes sure that
  // neither `moved` nor `isExplained` is set.
  expect(describe(twice)).toEqual({ name: 'MsgUndelegate', isTransfer: false, details: bytesToHex(twice) })
})

it('signs a memo as the chain’s nodes write it', () => {
  const signDoc = {
    chain_id: 'a',
    account_number: '1',
    sequence: '3',
    fee: { amount: [], gas: '1' },
    msgs: [],
  }
  const bytes = generateSignBytes(readEncodedTx({ signDoc: { ...signDoc, memo: '<R&D>\u2028é' } }))
  // Go's JSON encoder escapes <, > and & as well as U+2028, which JSON.stringify leaves alone,
  // while é stays as it is. `String.raw` keeps the backslashes, so the expected text holds the
  // escapes themselves.
  expect(bytesToText(bytes)).toContain(String.raw`"memo":"\u003cR\u0026D\u003e\u2028é"`)
})

it('changes nothing but the fee in what a site wants signed in the newer way', () => {
  const message = aminoTypes.fromAmino({ type: 'cosmos-sdk/MsgDelegate', value: stake })
  const body = registry.encodeTxBody({ messages: [message], memo: 'hi' })
  // The prefix is the protobuf header of the key: 0a for field 1 with a length, and 21 for 33
  // bytes in hex.
  const pubkey = { typeUrl: '/cosmos.crypto.secp256k1.PubKey', value: hexToBytes(`0a21${publicKey.pubKey}`) }
  const describe = (amount: string, gas: number) => {
    // The last two arguments are the granter and then the payer of the fee, which the check of
    // `getFee` below expects the same way round.
    const authInfo = makeAuthInfoBytes([{ pubkey, sequence: 9 }], [{ ...coin, amount }], gas, friend, own)
    return makeSignDoc(body, authInfo, 'cosmoshub-4', 4711)
  }
  const { bodyBytes, authInfoBytes } = describe('1', 100)
  const given = readEncodedTx({
    signDoc: {
      bodyBytes: bytesToHex(bodyBytes),
      authInfoBytes: bytesToHex(authInfoBytes),
      chainId: 'cosmoshub-4',
      accountNumber: '4711',
    },
  })
  // Reading and writing without a change has to give the very bytes that the library would sign.
  expect(generateSignBytes(given)).toEqual(makeSignBytes(describe('1', 100)))
  expect(getFee(given)).toMatchObject({ gas_limit: '100', payer: own, granter: friend })
  const changed = setFee(given, { ...getFee(given), amount: [{ ...coin, amount: '7' }], gas_limit: '300' })
  // The expected document is built from scratch with the new amount and gas. Equal bytes therefore
  // show that the key, the sequence 9, the payer, the granter and the body came through the
  // change.
  expect(generateSignBytes(changed)).toEqual(makeSignBytes(describe('7', 300)))
  // For this kind of document `publicKey` isn't used, as the key already lies in the auth info.
  const signed = deserializeTx(serializeSignedTx({ txWrapper: changed, signature, publicKey }))
  expect(signed.signatures).toEqual(signature.signatures)
  expect(listMessages(changed)).toEqual([
    {
      name: 'MsgDelegate',
      isTransfer: false,
      isExplained: true,
      moved: { from: own, to: validator, coins: [coin] },
    },
  ])
})
