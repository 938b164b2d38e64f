/*
 * Compares signatures, digests, keys and addresses with published vectors, and adds cases that
 * must be refused. Raw keys are first encrypted as imported credentials and seeds as HD ones, so
 * signing and export have to open them with the password as they would in use. Typed data is
 * hashed directly, without a key, since its digest is all that the vectors give. Two of the tests
 * also limit the time that reading and hashing of very large typed data may take.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { gunzipSync } from 'node:zlib'
import { verifyMessage } from 'ethers'
import { describe, expect, it } from 'vitest'
import { encryptImportedCredential, encryptRevealableSeed } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { hashMessage } from './hashMessage'
import type { TypedData } from '../../base/typedData/hashTypedData'
import { keepSignedFields } from '../../base/typedData/keepSignedFields'
import { createNetworkInfo } from '../../testing/createPhraseSigner'
import { scope } from './scope'

// The published vectors go the way of a user's own keys, transactions and messages.

const testcases = createRequire(import.meta.url).resolve('@ethersproject/testcases/package.json')
/**
 * The package is found by its package.json, and the vectors lie next to that file, packed. Nothing
 * checks that the content fits `Case`: the caller has to name the right fields.
 */
function load<Case>(name: string): Case[] {
  const file = testcases.replace('package.json', `testcases/${name}.json.gz`)
  return JSON.parse(gunzipSync(readFileSync(file)).toString())
}

const password = 'correct horse'
const networkInfo = createNetworkInfo(presetNetworksMap.eth)

type Key = { privateKey: string; address: string }
const someKey: Key = {
  privateKey: '0x0123456789012345678901234567890123456789012345678901234567890123',
  address: '0x14791697260e4c9a71f18484c9f997b308e59325',
}

/**
 * Credentials hold the key as bare hex, so the 0x is cut off. The path is empty because an
 * imported key isn't derived from anything.
 */
async function getSigner({ privateKey, address }: Key) {
  const credential = { privateKey: privateKey.slice(2) }
  const credentials = { imported: await encryptImportedCredential({ credential, password }) }
  return { password, credentials, account: { path: '', address }, networkInfo }
}

/**
 * `chainId` is that of the network. The transaction may name one as well, and signing fails if the
 * two differ, as with chain 5 on chain 1 below.
 */
async function sign({ key, encodedTx, chainId }: { key: Key; encodedTx: EvmEncodedTx; chainId: string }) {
  const signed = await scope.imported.signTransaction({
    ...(await getSigner(key)),
    networkInfo: { ...networkInfo, chainId },
    unsignedTx: { encodedTx },
  })
  return signed.rawTx
}

describe('transactions', () => {
  it('signs the typed vectors', async () => {
    type Case = { key: string; address: string; signed: string; tx: EvmEncodedTx & { type: number } }
    const cases = load<Case>('typed-transactions')
    // Without the count, a list that loads empty would pass, as the loop would check nothing.
    expect(cases).toHaveLength(1792)
    for (const { key, address, signed, tx } of cases) {
      // Vectors leave zeros out.
      const { type, chainId = 0, maxFeePerGas = '0x', maxPriorityFeePerGas = '0x', gasPrice = '0x' } = tx
      const { to, value, data, nonce = 0, gasLimit = '0x', accessList = [] } = tx
      // The type itself isn't handed on, so the signer has only the fields to tell it by: two fee
      // caps for type 2, a gas price otherwise. Giving both kinds of fees would be refused.
      const fees = type === 2 ? { maxFeePerGas, maxPriorityFeePerGas } : { gasPrice }
      const encodedTx = { to, value, data, nonce, gasLimit, accessList, chainId, ...fees }
      const rawTx = await sign({ key: { privateKey: key, address }, encodedTx, chainId: String(chainId) })
      expect(rawTx).toBe(signed)
    }
  })

  it('signs the legacy vectors, for one chain only', async () => {
    type Fields = Partial<Record<'to' | 'data' | 'gasLimit' | 'gasPrice' | 'value' | 'nonce', string>>
    type Case = Fields & { privateKey: string; accountAddress: string; signedTransactionChainId5: string }
    const cases = load<Case>('transactions')
    expect(cases).toHaveLength(1067)
    for (const { privateKey, accountAddress: address, signedTransactionChainId5, ...fields } of cases) {
      // Here no access list is passed, not even an empty one, so that the result stays a legacy
      // transaction. Its signature covers the chain's number, which is why the vectors have a
      // separate one for chain 5.
      const { to, data, value, gasLimit = '0x', gasPrice = '0x', nonce = '0x' } = fields
      // A vector writes 0x where there is no recipient, as when a contract is created, and the
      // transaction has an empty text there. The nonce needs a case of its own, since Number('0x')
      // is NaN.
      const encodedTx = {
        to: to === '0x' ? '' : to,
        data,
        value,
        gasLimit,
        gasPrice,
        nonce: Number(nonce === '0x' ? 0 : nonce),
      }
      const rawTx = await sign({ key: { privateKey, address }, encodedTx, chainId: '5' })
      expect(rawTx).toBe(signedTransactionChainId5)
    }
  })

  it('refuses to guess', async () => {
    const { address: to } = someKey
    const complete: EvmEncodedTx = { to, value: '0x1', nonce: 0, gas: '21000', gasPrice: '0x1' }
    // The change is spread last, so an undefined field in it removes the one from `complete`.
    const signWith = (change: EvmEncodedTx, key = someKey) =>
      sign({ key, encodedTx: { ...complete, ...change }, chainId: '1' })

    // The unchanged transaction has to pass, or the faults below could all fail for some other
    // reason than their own.
    await expect(signWith({})).resolves.toMatch(/^0x/)
    // Each entry has one fault: a field left out, a tip next to a gas price, an amount that isn't
    // written as a plain whole number, another chain, or a sender whose key this isn't.
    const faults: EvmEncodedTx[] = [
      { nonce: undefined },
      { gas: undefined },
      { gasPrice: undefined },
      { maxPriorityFeePerGas: '0x1' },
      { value: '1.5' },
      { value: '-1' },
      { value: '' },
      { gasPrice: '1e9' },
      { gasPrice: 'NaN' },
      { chainId: 5 },
      { from: '0x0000000000000000000000000000000000000001' },
    ]
    for (const fault of faults) await expect(signWith(fault), JSON.stringify(fault)).rejects.toThrow()
    const otherAddress = { ...someKey, address: '0x0000000000000000000000000000000000000001' }
    await expect(signWith({}, otherAddress)).rejects.toThrow('belongs to another address')
  })
})

describe('messages', () => {
  const signMessage = async (type: EMessageTypesEth, message: string) =>
    scope.imported.signMessage({ ...(await getSigner(someKey)), unsignedMsg: { type, message } })

  it('hashes the typed-data vectors, whatever unused types they carry', () => {
    type Case = Omit<TypedData, 'message'> & { data: TypedData['message']; digest: string }
    const cases = load<Case>('eip712')
    expect(cases).toHaveLength(1025)
    for (const { types, primaryType, domain, data, digest } of cases) {
      // No field refers to the added type. The digest was published without it and must stay the
      // same, so only types that the primary one reaches may count.
      const allTypes = { ...types, Unused: [{ name: 'a', type: 'uint256' }] }
      const message = JSON.stringify({ types: allTypes, primaryType, domain, message: data })
      expect(hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V4, message })).toBe(digest)
    }
  })

  it('hashes the domain as the dapp declares it, and types that contain themselves', () => {
    // A Person has a mother who is a Person, so reading the types must not follow that reference
    // forever. In the values, a null ends the line.
    const person = [
      { name: 'name', type: 'string' },
      { name: 'mother', type: 'Person' },
    ]
    const hash = (messageType: EMessageTypesEth, types: TypedData['types'], mother: unknown) =>
      hashMessage({
        messageType,
        message: {
          types: { Person: person, ...types },
          primaryType: 'Person',
          domain: { name: 'Family Tree', version: '1' },
          message: { name: 'Jon', mother },
        },
      })
    const { TYPED_DATA_V3, TYPED_DATA_V4 } = EMessageTypesEth
    const lyanna = { name: 'Lyanna', mother: null }
    expect(hash(TYPED_DATA_V4, {}, lyanna)).not.toBe(hash(TYPED_DATA_V4, {}, null))
    // The domain has a name and a version, but the type declared here lists the name alone. The
    // version then stays out of the hash, which makes it differ from the one without a
    // declaration.
    expect(hash(TYPED_DATA_V4, { EIP712Domain: [{ name: 'name', type: 'string' }] }, lyanna)).not.toBe(
      hash(TYPED_DATA_V4, {}, lyanna),
    )
    // V4 can hash a struct that is null, V3 can't: it stops at Lyanna's own mother.
    expect(() => hash(TYPED_DATA_V3, {}, lyanna)).toThrow('"mother" is no Person')
  })

  // One contract lets whoever takes the tokens name the end of the type that was signed.
  it('refuses a permit that hides in the names of types', () => {
    const hash = (type: string, field = 'id') => {
      const types = { [type]: [{ name: field, type: 'bytes32' }] }
      const message = { types, primaryType: type, domain: {}, message: { [field]: `0x${'1'.repeat(64)}` } }
      return hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V4, message })
    }
    // A colon is fine in a type's name, so the check can't simply allow letters and digits only.
    expect(hash('HyperliquidTransaction:Visit')).toMatch(/^0x/)
    expect(() => hash('PermitWitnessTransferFrom(address spender,Visit')).toThrow()
    // What gets hashed is the type written out as name(type field). With this field name it would
    // be "Visit(bytes32 id)Permit(bytes32 id)", which reads as two types, although only one was
    // declared.
    expect(() => hash('Visit', 'id)Permit(bytes32 id')).toThrow()
  })

  // Whatever a site asks to have signed is read when its question opens.
  it('reads each type once, however long its name and the list of its values are', () => {
    // A name of 100,000 characters and as many values: going through the name once for each value
    // would take 10 billion steps. Done once per type, it's hardly noticeable, and the generous
    // limit below tells the two apart even on a slow machine.
    const type = 'x'.repeat(100_000)
    const types = { Order: [{ name: 'items', type: `${type}[]` }], [type]: [] }
    const message = { types, primaryType: 'Order', domain: {}, message: { items: Array(100_000).fill(null) } }
    const start = performance.now()
    expect(keepSignedFields(message)).toEqual(message)
    expect(hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V4, message })).toMatch(/^0x/)
    expect(performance.now() - start).toBeLessThan(10_000)

    const nested = { ...message, types: { Order: [{ name: 'items', type: `uint8${'[]'.repeat(1000)}` }] } }
    expect(() => hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V4, message: nested })).toThrow()
  })

  it('takes no time for each field that each struct of a long list lacks', () => {
    // 10,000 fields times 100,000 items would be a billion lookups, though each item has only two
    // of the fields. The work has to follow what the items hold, not what their type declares.
    const fields = Array.from({ length: 10_000 }, (_, index) => ({ name: `f${index}`, type: 'Item' }))
    const types = { Order: [{ name: 'items', type: 'Item[]' }], Item: fields }
    const items = Array(100_000).fill({ f7: null, f1: null })
    const message = { types, primaryType: 'Order', domain: {}, message: { items } }
    const start = performance.now()
    // Each item gets an `x` that its type doesn't declare. The result must equal the message
    // without it, and the fields that are lacking must not be filled in.
    const kept = keepSignedFields({
      ...message,
      message: { items: items.map((item) => ({ ...item, x: 1 })) },
    })
    expect(kept).toEqual(message)
    // Fields that are lacking stop the hashing at once, so this takes no long either.
    expect(() => hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V4, message })).toThrow('missing')
    expect(performance.now() - start).toBeLessThan(10_000)
  })

  it.each([
    {
      value: 'Hi, Alice!',
      type: 'string',
      digest: '0x14b9f24872e28cc49e72dc104d7380d8e0ba84a3fe2e712704bcac66a5702bd5',
    },
    {
      value: '0xdeadbeaf',
      type: 'bytes',
      digest: '0x6c69d03412450b174def7d1e48b3bcbbbd8f51df2e76e2c5b3a5d951125be3a9',
    },
  ])('hashes the first form of typed data: $type', ({ value, type, digest }) => {
    const message = [{ type, name: 'message', value }]
    expect(hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V1, message })).toBe(digest)
  })

  // Each value could pass for another one: the text 'false' counts as true in JavaScript, a space
  // converts to 0, and 2 ** 53 may have been 9007199254740993 before JSON was parsed, as numbers
  // of that size are rounded.
  it.each([
    ['bool', 'false'],
    ['bool[]', [true, 'false']],
    ['uint256', ' '],
    ['uint256', '1e18'],
    ['uint256', 2 ** 53],
  ])('refuses a %s that reads otherwise than it would be signed: %j', (type, value) => {
    // The old form goes in as JSON text and the newer one as an object, and both have to refuse
    // the value.
    const legacy = JSON.stringify([{ type, name: 'a', value }])
    expect(() => hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V1, message: legacy })).toThrow()
    const types = { Order: [{ name: 'a', type }] }
    const message = { types, primaryType: 'Order', domain: {}, message: { a: value } }
    expect(() => hashMessage({ messageType: EMessageTypesEth.TYPED_DATA_V4, message })).toThrow()
  })

  it('signs texts and bytes alike', async () => {
    const signature = await signMessage(EMessageTypesEth.PERSONAL_SIGN, 'Grüezi')
    expect(verifyMessage('Grüezi', signature).toLowerCase()).toBe(someKey.address)
    // These bytes are the UTF-8 form of the same word, with c3bc for the ü. The signatures can
    // only be equal because signing is deterministic: a random nonce would make each one
    // different.
    expect(await signMessage(EMessageTypesEth.PERSONAL_SIGN, '0x4772c3bc657a69')).toBe(signature)
    await expect(signMessage(EMessageTypesEth.ETH_SIGN, '0x1234')).rejects.toThrow()
  })
})

describe('keys', () => {
  it('finds the keys and addresses of HD wallets', async () => {
    type Case = { seed: string; hdnodes: (Key & { path: string })[] }
    // A tenth: each one takes a while.
    const cases = load<Case>('hdnode').filter((_, at) => at % 10 === 0)
    for (const { seed, hdnodes } of cases) {
      // The entropy is the same in all cases and the addresses still match, so they derive from
      // the seed alone.
      const rs = { entropyWithLangPrefixed: '00', seed: seed.slice(2) }
      const hd = await encryptRevealableSeed({ rs, password })
      for (const { path, address, privateKey } of hdnodes) {
        // The root has no step to derive, so it can't serve as an account's path.
        if (path === 'm') continue
        // The template is a complete path already. Index 0 changes nothing in it, and the address
        // has to come back with that very path.
        const params = { networkInfo, password, hdCredential: hd, template: path, indexes: [0] }
        const { addresses } = await scope.hd.getAddressesFromHd(params)
        expect(addresses).toMatchObject([{ address, path }])
        const exported = await scope.hd.getExportedSecretKey({
          networkInfo,
          password,
          credentials: { hd },
          account: { path, address },
          keyType: ECoreApiExportedSecretKeyType.privateKey,
        })
        expect(exported).toBe(privateKey)
      }
    }
  })

  it('gives the same address from a private and a public key', async () => {
    const { address, publicKey } = await scope.imported.getAddressFromPrivate({
      networkInfo,
      privateKeyRaw: someKey.privateKey.slice(2),
    })
    expect(address).toBe(someKey.address)
    // The public key is enough to find the address again, with no password or credential, and the
    // HD side agrees with the imported one.
    expect(await scope.hd.getAddressFromPublic({ networkInfo, publicKey })).toEqual({ address, publicKey })
  })
})
