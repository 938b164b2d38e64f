/*
 * Runs the key handling and signing of the chain from end to end with one account, made from a
 * phrase before the tests. Expected addresses, keys and signatures are fixed values, so a change
 * in derivation, serialisation or hashing shows up as a mismatch. The refusals are tested beside
 * the successes: another owner, another id, an unsupported message type and a key of another
 * account.
 */
import { beforeAll, expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createPhraseSigner, password } from '../../testing/createPhraseSigner'
import { writeEncodedTx } from '../transactions/encodedTx'
import { buildContract } from './rawData'
import { scope } from './scope'

/**
 * Shared by the tests and spread into the calls, which then replace just the fields they are
 * about.
 */
let signer: Awaited<ReturnType<typeof createPhraseSigner>>
beforeAll(async () => {
  signer = await createPhraseSigner({ network: presetNetworksMap.trx, scope })
})

it('finds the account of a phrase, and the same one by the key that it exports', async () => {
  const { address } = signer.account
  expect(address).toBe('TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH')
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  const privateKeyRaw = await scope.hd.getExportedSecretKey({ ...signer, keyType })
  expect(privateKeyRaw).toBe('b5a4cea271ff424d7c31dc12a3e43e401df7a40d7412a15750f3f0b6b5449a28')
  // The way back: the exported key, read as an imported one, has to lead to the address that the
  // phrase gave.
  expect(await scope.imported.getAddressFromPrivate({ ...signer, privateKeyRaw })).toMatchObject({
    address,
  })
})

// The signatures are those of the chain's client library.
it('signs the transaction that is shown, and only its own account’s', async () => {
  // The owner is the one thing that varies, so the account's own transaction and the foreign one
  // differ in nothing else but what follows from it, such as the id.
  const build = (owner_address: string) =>
    writeEncodedTx({
      ref_block_bytes: '5e4b',
      ref_block_hash: '47c9dc89341b300d',
      expiration: 1591089627000,
      timestamp: 1591089567635,
      contract: [
        buildContract('TransferContract', {
          amount: 1000,
          owner_address,
          to_address: '41e9d79cc47518930bc322d9bf7cddd260a0260a8d',
        }),
      ],
    })
  const sign = (encodedTx: unknown) => scope.hd.signTransaction({ ...signer, unsignedTx: { encodedTx } })
  const own = build('41c8599111f29c1e1e061265b4af93ea1f274ad78a')
  const txID = '7cc0140093da967d81dc479a3058fe06ec37f936edc7d919f9549a17d529cfa5'
  const signature =
    '1b58f535536ecbd3a638e891768cc52daa3a921634b769d2afea3f7f8f80af2a4044430f51485de849c7f6c74009f632cbebd1b8840120e45965bef7f8c39e1a1c'
  const { txid, rawTx } = await sign(own)
  // The signed text is the encoded transaction with the signature added, written without "0x".
  expect([txid, JSON.parse(rawTx)]).toEqual([txID, { ...own, txID, signature: [signature] }])

  // Together with another signer, and once only.
  const again = await sign({ ...own, signature: ['ab', signature.toUpperCase()] })
  // Signing the same id with the same key gives the same signature again. The copy in upper case
  // is therefore dropped, and the own one comes last in lower case.
  expect(JSON.parse(again.rawTx)).toMatchObject({ signature: ['ab', signature] })

  const foreign = build('41a614f803b6fd780986a42c78ec9c7f77e6ded13c')
  await expect(sign(foreign)).rejects.toThrow('is from TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t')
  // The raw data is the account's own here, but the id belongs to the foreign transaction. As the
  // id is what gets signed, such a pair must not pass.
  await expect(sign({ ...own, txID: foreign.txID })).rejects.toThrow('id of another one')
})

it('signs messages of both versions, with the account’s key only', async () => {
  const { SIGN_MESSAGE, SIGN_MESSAGE_V2 } = EMessageTypesTron
  const sign = (type: string, message: string) =>
    scope.hd.signMessage({ ...signer, unsignedMsg: { type, message } })
  // The first version takes its message as hex, so these are seven bytes and not sixteen
  // characters.
  expect(await sign(SIGN_MESSAGE, '0x4772c3bc657a69')).toBe(
    '0xebf9d21b8bfa4096bf7fd78f9609f78b64d545fae99669a5f32f3b7a4087163c56647e2859c1a30f53e2867c471cd3f9238b12c8628ea8cae7e2bb5499ed7b6c1b',
  )
  // The umlaut takes two bytes in UTF-8: the text has 6 characters but 7 bytes, and the length
  // that is hashed counts bytes.
  expect(await sign(SIGN_MESSAGE_V2, 'Grüezi')).toBe(
    '0xeaecd7320777377e0fecaa9916e2178fe0066f2d254a13d790f90624ac7d3d37377740548b4ee5d777ab036d72e3a01c4527c519f26c20b76bcf3116c335fa5a1b',
  )
  await expect(sign('other', '')).rejects.toThrow('Unsupported message type')

  // A valid private key that isn't the account's. The account in the call stays the one from the
  // phrase, so key and address disagree.
  const imported = await encryptImportedCredential({ credential: { privateKey: '1'.repeat(64) }, password })
  const unsignedMsg = { type: SIGN_MESSAGE_V2, message: '' }
  const withOtherKey = scope.imported.signMessage({ ...signer, credentials: { imported }, unsignedMsg })
  await expect(withOtherKey).rejects.toThrow('belongs to another address')
})
