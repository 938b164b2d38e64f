/*
 * Tests which addresses an account receives at and sends change to, which indexer answers it
 * accepts, and which pasted keys and addresses can be imported. The address tests put chosen items
 * into the lists that the vault reads, then compare the outcome with fixed addresses of one
 * account. Writing the derived mark is replaced by a spy, so a test can tell a first derivation
 * from a repeated one. The import tests need no prepared account, except the one that watches an
 * extended public key.
 */
import { describe, expect, it, vi } from 'vitest'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import type { BtcFreshAddress } from '@shared/types/btcFreshAddress'
import { createBtcVault } from './testing/createBtcVault'

// Of the account m/84'/0'/0' of the phrase that everybody tests with, as published for its kind.
const xpub =
  'zpub6rFR7y4Q2AijBEqTUquhVz398htDFrtymD9xYYfG1m4wAcvPhXNfE3EfH1r1ADqtfSdVCToUG868RvUUkgDKf31mGDtKsAYz2oz2AGutZYs'
/**
 * These three belong to the paths 0/0, 0/1 and 1/0 of the account, in this order. A mismatch is
 * made by putting one of them at the path of another.
 */
const first = 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'
const second = 'bc1qnjg0jd8228aq7egyzacy8cys3knf9xvrerkf9g'
const change = 'bc1q8c6fshw2dlwun7ekn9qwf37cu2rn755upcp6el'

/**
 * The name is the address that the list claims for the path. Without further fields the item has
 * no address of the app's own and no derived mark, so the vault has to derive it.
 */
const createItem = (
  name: string,
  relPath: string,
  fields: Partial<BtcFreshAddress> = {},
): BtcFreshAddress => ({
  name,
  relPath,
  path: `m/84'/0'/0'/${relPath}`,
  ...fields,
})

async function setUp({ fresh, change: changeItem }: { fresh?: BtcFreshAddress; change?: BtcFreshAddress }) {
  const { world, prepare } = await createBtcVault({ impl: 'btc', deriveType: 'BIP84' })
  const { vault, account } = await prepare()
  const list = (item: BtcFreshAddress | undefined) => ({ used: [], unused: item ? [item] : [] })
  // A missing item gives an empty list instead of no list, which is the case of an account whose
  // addresses are all used up.
  world.freshAddresses = { fresh: list(fresh), change: list(changeItem) }
  const { btcFreshAddress } = vault.backgroundApi.simpleDb
  // The spy stores nothing, so the mark never carries over to a later call. A test for a known
  // address has to set the mark on the item itself.
  const markDerived = vi.spyOn(btcFreshAddress, 'markDerived').mockResolvedValue()
  return { vault, account, markDerived }
}
/**
 * Goes through getAccount, so it covers the address detail as well as the choice of the address.
 */
const receive = async (fresh?: BtcFreshAddress) => {
  const { vault, markDerived } = await setUp({ fresh })
  const { address, addressDetail } = await vault.getAccount()
  return {
    address,
    path: addressDetail.receiveAddressPath,
    masterAddress: addressDetail.masterAddress,
    markDerived,
  }
}

describe('the address to receive at', () => {
  it('is the next unused one, once the app has derived it itself', async () => {
    const item = createItem(second, '0/1')
    const { markDerived, ...found } = await receive(item)
    expect(found).toEqual({ address: second, path: item.path, masterAddress: first })
    expect(markDerived).toHaveBeenCalledWith(expect.objectContaining({ item, address: second }))
    // With the mark set and the address equal to the name, the vault skips deriving, so nothing
    // may be written again.
    const known = await receive({ ...item, address: second, isDerivedByApp: true })
    expect(known.address).toBe(second)
    expect(known.markDerived).not.toHaveBeenCalled()
    // Without an unused item the account falls back to its own first address.
    expect((await receive()).address).toBe(first)
  })

  // Each row breaks one condition and names the error it must end in. In the second row the name
  // does fit the path, and only the address kept earlier differs.
  it.each([
    ['of somebody else', createItem(change, '0/1'), 'Receive address name mismatch'],
    ['derived otherwise before', createItem(second, '0/1', { address: first }), 'Receive address mismatch'],
    ['for change', createItem(change, '1/0'), 'Not a path of the account'],
    [
      'of another account',
      { ...createItem(second, '0/1'), path: "m/84'/0'/1'/0/1" },
      'Not a path of the account',
    ],
    ['of a hardened path', createItem(second, "0/1'"), 'Not a path of the account'],
    ['of a short path', { ...createItem(second, '0/1'), path: "m/84'/0'/0'/1" }, 'Invalid BIP44 path'],
  ])('is none %s', async (_case, item, message) => {
    // A bad item has to throw. Falling back to the first address would hide that the list is
    // wrong.
    await expect(receive(item)).rejects.toThrow(message)
  })
})

it('sends change to the next unused address for it, else to the first of the account', async () => {
  const item = createItem(change, '1/0')
  const { vault, account } = await setUp({ change: item })
  expect(await vault.getChangeAddress({ dbAccount: account })).toEqual({ address: change, path: item.path })
  const plain = await setUp({})
  // The fallback for change carries a full path too, while the one for receiving has none.
  const own = { address: first, path: "m/84'/0'/0'/0/0" }
  expect(await plain.vault.getChangeAddress({ dbAccount: plain.account })).toEqual(own)
  // This address is the account's own, but at 0/1 instead of 1/0, so belonging to the account
  // isn't enough.
  const wrong = await setUp({ change: createItem(second, '1/0') })
  await expect(wrong.vault.getChangeAddress({ dbAccount: wrong.account })).rejects.toThrow(
    'Change address name',
  )
})

it('takes from an indexer only addresses of the account, and none behind a gap', async () => {
  const { vault, account } = await setUp({})
  // Each row stands for one address in the indexer's answer, which is canned here and comes with
  // no custom RPC set.
  const fetch = async (...rows: [name: string, relPath: string][]) => {
    const tokens = rows.map(([name, relPath]) => createItem(name, relPath))
    const { serviceAccountProfile, serviceCustomRpc } = vault.backgroundApi
    vi.spyOn(serviceCustomRpc, 'getCustomRpcForNetwork').mockResolvedValue(undefined)
    vi.spyOn(serviceAccountProfile, 'sendProxyRequest').mockResolvedValue([{ tokens }])
    return vault.fetchFreshAddresses({ dbAccount: account, deriveType: 'BIP84' })
  }
  // The rows come out of order and are expected sorted by index. The last one lies far behind a
  // gap and is dropped without an error, although its name wouldn't fit its path either.
  const { fresh } = await fetch([second, '0/1'], [first, '0/0'], [change, '0/1900000000'])
  expect(fresh.unused.map(({ name }) => name)).toEqual([first, second])
  // Once kept, the account could never be read again.
  await expect(fetch([first, '0/0'], [change, '0/1'])).rejects.toThrow('Receive address name mismatch')
  await expect(fetch([second, '1/0'])).rejects.toThrow('Change address name mismatch')
})

describe('what is imported', () => {
  // The third row changes one character of the key, which breaks its checksum. Refused texts must
  // also come back without any ways of deriving, hence the undefined labels.
  it.each([
    [first, { addressResult: { isValid: true } }, ['Native SegWit']],
    [xpub, { xpubResult: { isValid: true } }, ['Native SegWit']],
    [xpub.replace('zpub6rFR', 'zpub6rFS'), { isValid: false }, undefined],
    ['L4rK1yDtCWekvXuE6oXD9jCYfFNV2cWRpVuPLBcCU2z8TrisoyY1', { isValid: false }, undefined],
  ])('%s is %o', async (text, expected, labels) => {
    const { walletVault } = await createBtcVault({ impl: 'btc' })
    const input = await encodeSensitiveTextAsync({ text })
    const all = { validateAddress: true, validateXpub: true, validatePrivateKey: true, validateXprvt: true }
    const result = await walletVault.validateGeneralInput({ input, ...all })
    expect(result).toMatchObject(expected)
    expect(result.deriveInfoItems?.map(({ label }) => label)).toEqual(labels)
  })

  it('watches an extended public key at its first address', async () => {
    const { prepare } = await createBtcVault({ impl: 'btc', deriveType: 'BIP84', walletId: 'watching' })
    const { vault, account } = await prepare({ address: xpub, createAtNetwork: 'btc--0' })
    // The key goes in where an address is expected, and the account must come out with the derived
    // first address and the key in both key fields.
    expect(account).toMatchObject({ address: first, xpub, xpubSegwit: xpub, relPath: '0/0' })
    expect((await vault.getAccount()).address).toBe(first)
  })

  it('reads extended private keys alone, of this chain', async () => {
    const { walletVault } = await createBtcVault({ impl: 'btc' })
    const read = async (text: string) => {
      const input = await encodeSensitiveTextAsync({ text })
      const { privateKey } = await walletVault.getPrivateKeyFromImported({ input })
      // A refused key is an empty string, which skips the decoding and reaches the assertion as it
      // is.
      return privateKey && decodeSensitiveTextAsync({ encodedText: privateKey })
    }
    const xprv =
      'xprv9s21ZrQH143K3QTDL4LXw2F7HEK3wJUD2nW2nRk4stbPy6cq3jPPqjiChkVvvNKmPGJxWUtg6LnF5kejMRNNU3TGtRBeJgk33yuGBxrMPHi'
    // An accepted key comes back as hex, no longer in the text form it was entered in.
    expect(await read(xprv)).toMatch(/^0488ade4/)
    expect(await read(xprv.replace('xprv9s21', 'xprv9s22'))).toBe('')
    // Sixty-four hex digits have the length of a bare private key, which can't open a whole
    // account.
    expect(await read('01'.repeat(32))).toBe('')
  })
})
