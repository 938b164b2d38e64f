/*
 * Runs the scope's software with one phrase account and compares addresses, transaction ids and
 * signatures with fixed values. The signer is made once, before the tests, and spread into the
 * calls, which add what is to be signed. Signatures can be compared as text because Ed25519 gives
 * the same one for the same key and bytes, so a change to a single signed byte fails here.
 */
import { beforeAll, expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createPhraseSigner, password } from '../../testing/createPhraseSigner'
import { genAddressFromAddress } from '../addresses/tonAddress'
import { readBagOfCellsText } from '../cells/bagOfCells'
import { encodeComment } from '../messages/comment'
import { scope } from './scope'

/**
 * One account in two forms: the first is bounceable, the second isn't. Only the leading flag and
 * the closing checksum differ.
 */
const contract = 'EQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKTw12'
const friend = 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz'

let signer: Awaited<ReturnType<typeof createPhraseSigner>>
beforeAll(async () => {
  signer = await createPhraseSigner({ network: presetNetworksMap.ton, scope })
})

it('finds the account of a phrase, and the same one by the key that it exports', async () => {
  const { address } = signer.account
  expect(address).toBe('UQAzWZa6nM5mJev91wGc7VCSfBoIsYRqKJpV78N8Add9-RKY')
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  // The exported key goes back in as an imported one, so both ways must arrive at the same
  // address.
  const privateKeyRaw = await scope.hd.getExportedSecretKey({ ...signer, keyType })
  expect(await scope.imported.getAddressFromPrivate({ ...signer, privateKeyRaw })).toMatchObject({
    address,
  })
})

// The ids are those of another implementation, and cover every bit that goes out.
it.each([
  {
    payment: 'the first payment, which brings the wallet to the network and never runs out',
    sequenceNo: 0,
    messages: [{ address: friend, amount: '1500000000' }],
    txid: '07eab7f5509b32204d8250bc793327703cd4ff3018dfcea774e29e47b40ed7a4',
  },
  {
    payment: 'a later one to two recipients, with a long memo',
    sequenceNo: 7,
    messages: [
      { address: contract, amount: '1', payload: encodeComment('Привет, '.repeat(20)) },
      // The mode in which a wallet sends all that it has.
      { address: friend, amount: '20', sendMode: 128 },
    ],
    txid: '3e3f5299b39bea81c5fd4e79a146fccd52685b8475192b31275530b8f6fe5a02',
  },
])('signs $payment', async ({ sequenceNo, messages, txid }) => {
  // The account has its non-bounceable form, so this other spelling passes only if accounts are
  // compared, not strings.
  const from = genAddressFromAddress(signer.account.address).bounceAddress
  const encodedTx = { from, sequenceNo, validUntil: 1800000000, messages }
  const signed = await scope.hd.signTransaction({ ...signer, unsignedTx: { encodedTx } })
  expect(signed).toMatchObject({ txid, encodedTx })
  // The id is the hash of the root cell, so the bytes to send out must hash to it too.
  expect(bytesHelpers.bytesToHex(readBagOfCellsText(signed.rawTx).hash)).toBe(txid)
})

it('refuses what it would sign wrongly', async () => {
  const message = { address: friend, amount: '1' }
  const valid = { from: signer.account.address, sequenceNo: 1, validUntil: 1800000000, messages: [message] }
  // The changes are spread last over a valid transaction, so a refusal comes from the one field
  // that a row changes.
  const sign = (changes: object) =>
    scope.hd.signTransaction({ ...signer, unsignedTx: { encodedTx: { ...valid, ...changes } } })
  // Four messages are the most that pass; the same message five times is refused below.
  await expect(sign({ messages: Array(4).fill(message) })).resolves.toBeDefined()
  // The end is in seconds and has 32 bits: 1800000000 fits, while the same moment in milliseconds,
  // 1800000000000, is above 4294967295. Amounts are decimal strings, so neither '0x10' nor the
  // number 1 passes.
  const refused: [changes: object, error: string][] = [
    [{ from: friend }, 'The transaction is from'],
    [{ validUntil: undefined }, 'has no end'],
    [{ validUntil: 1800000000000 }, "doesn't fit"],
    [{ messages: [] }, 'Empty messages'],
    [{ messages: Array(5).fill(message) }, 'Maximum number of messages'],
    [{ messages: [{ ...message, amount: '0x10' }] }, 'Not an amount'],
    [{ messages: [{ ...message, amount: 1 }] }, 'Invalid amount'],
    [{ messages: [{ ...message, payload: 'AAAA' }] }, 'bag of cells'],
  ]
  for (const [changes, error] of refused) await expect(sign(changes)).rejects.toThrow(error)

  // The account stays that of the phrase while the credential holds another key, and signing must
  // reject instead of returning a transaction.
  const imported = await encryptImportedCredential({ credential: { privateKey: '1'.repeat(64) }, password })
  const withOtherKey = scope.imported.signTransaction({
    ...signer,
    credentials: { imported },
    unsignedTx: { encodedTx: valid },
  })
  await expect(withOtherKey).rejects.toThrow('belongs to another address')
})

it.each([
  {
    type: EMessageTypesTon.SIGN_PROOF,
    message: 'nonce-1',
    payload: { isProof: true, timestamp: 1700000000, appDomain: 'example.org' },
    signature:
      'f9959e4abbd68e6f701e6c467adc94cd36ebbdeacc4b37f71947c931c7dcceed977c7531628543b649dcc567821d192694462abf22292b2d572c259203cddc00',
  },
  {
    type: EMessageTypesTon.SIGN_DATA,
    message: 'b5ee9c7241010101000800000c000000006869e87b32e9',
    payload: { schemaCrc: 1, timestamp: 2 },
    signature:
      'ddbacb7642d474217461611d733cba0c2f332079cfbf071bffa64501416c3e77e12d1e5ce1ef1f283d02f76179cd426d083089ae110c96b5578166f4272a6501',
  },
])('signs for sites: $type', async ({ signature, ...unsignedMsg }) => {
  // What is left of the row, its type, message and payload, is the unsigned message. For data, the
  // message is a bag of cells in hex.
  expect(await scope.hd.signMessage({ ...signer, unsignedMsg })).toBe(signature)
})
