/*
 * Tests the account side of a vault on an EVM network: which record and address getAccount settles
 * on, and how typed text is told to be an address, a private key or neither. The vaults come from
 * createTestVault with a stored account, so that a record passed in can be told from the stored
 * one.
 */
import { getAddress } from 'ethers'
import { expect, it } from 'vitest'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import type { DBAccount } from '@shared/types/dbAccount'
import { getConnectedAddress } from './account/getConnectedAddress'
import { createAccount, createTestVault } from '../testing/testVault'

it('gives the account with its address on the network', async () => {
  const account = createAccount()
  expect(await createTestVault({ account }).getAccount()).toMatchObject({
    ...account,
    address: getAddress(account.address),
  })
  // A record that the caller has already needn't be read, if it is the right one.
  const renamed = { ...account, name: 'Renamed' }
  const vault = createTestVault({ account })
  expect((await vault.getAccount({ dbAccount: renamed })).name).toBe('Renamed')
  // The id belongs to another account, so the stored record is read and its name comes back.
  expect((await vault.getAccount({ dbAccount: { ...renamed, id: 'other' } })).name).toBe('Account')

  await expect(createTestVault({ account: createAccount({ impl: 'sol' }) }).getAccount()).rejects.toThrow(
    'account impl not matched to network: evm--1 hd-1--account',
  )
  await expect(createTestVault({ account: createAccount({ address: '' }) }).getAccount()).rejects.toThrow(
    'VaultBase.getAccount ERROR: address is invalid',
  )
})

// In turn: the network's own list goes before the chain family's; a choice of 5 in a list of two
// falls back to its first address; empty entries are skipped; no addresses give an empty text.
it.each<[string, Pick<DBAccount, 'connectedAddresses' | 'selectedAddress'>]>([
  ['b', { connectedAddresses: { 'evm--1': 'a,b', evm: 'c' }, selectedAddress: { 'evm--1': 1 } }],
  ['c', { connectedAddresses: { 'evm--1': 'a,b', evm: 'c,d' }, selectedAddress: { evm: 5 } }],
  ['a', { connectedAddresses: { 'evm--1': ',a,b' } }],
  ['', {}],
])('finds the address %s in another wallet', (address, account) => {
  expect(getConnectedAddress({ account, networkId: 'evm--1', impl: 'evm' })).toBe(address)
})

it('reads what a user typed as what it may be', async () => {
  const vault = createTestVault()
  const key = 'AC0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80'
  const read = async (text: string) => {
    const input = await encodeSensitiveTextAsync({ text })
    const { privateKey } = await vault.getPrivateKeyFromImported({ input })
    const result = await vault.validateGeneralInput({
      input,
      validateAddress: true,
      validatePrivateKey: true,
    })
    return { key: await decodeSensitiveTextAsync({ encodedText: privateKey }), ...result }
  }
  // Spaces, the line break and "0x" are dropped and the digits lowercased.
  expect(await read(` 0x${key}\n`)).toMatchObject({
    key: key.toLowerCase(),
    isValid: true,
    addressResult: { isValid: false },
    privateKeyResult: { isValid: true },
  })
  expect(await read(createAccount().address)).toMatchObject({ key: '', isValid: true })
  // A private key has to be above zero and below the order of the curve, which 64 f's exceed. The
  // last text is one digit short.
  for (const text of ['f'.repeat(64), '0'.repeat(64), key.slice(1)]) {
    expect(await read(text)).toMatchObject({ key: '', isValid: false })
  }
})
