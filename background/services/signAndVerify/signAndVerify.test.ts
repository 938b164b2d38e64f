/*
 * Tests signing and verifying end to end with a real HD wallet, then the rewriting of Bitcoin
 * signature headers by itself. createTestWallet prepares the password, the wallet and the vault
 * factory; a case adds accounts, asks the service who can sign, and has the service verify what it
 * signed. The header tests need no wallet, only bytes and an address.
 */
import { base64 } from '@scure/base'
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync } from '@secret/index'
import { vaultFactory } from '@chains/vaultFactory'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { normalizeElectrumToBip137 } from './normalizeElectrumToBip137'

const { btc, eth, polygon, zodoradaz: allNetworks } = presetNetworksMap

afterEach(() => vi.restoreAllMocks())

/**
 * The order matters: the vault factory needs the background before any vault is made, and the
 * password must be stored before a wallet is encrypted with it. The prompt is mocked because no
 * screen is there to answer it.
 */
async function createTestWallet() {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, servicePassword } = backgroundApi
  vaultFactory.setBackgroundApi(backgroundApi)
  const password = await encodeSensitiveTextAsync({ text: 'a first password' })
  await localDb.setPassword({ password })
  await servicePassword.setCachedPassword({ password })
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  // The well-known BIP39 test phrase, which makes the addresses expected below fixed.
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'abandon '.repeat(11)}about` })
  await serviceAccount.createHDWallet({ mnemonic, name: 'Savings' })
  const add = ({ id: networkId }: { id: string }, deriveType = 'default') =>
    serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', networkId, deriveType, indexes: [0] })
  return { backgroundApi, add, service: backgroundApi.serviceInternalSignAndVerify }
}

it('signs with every kind of address what it then confirms, and nothing else', async () => {
  const { add, service } = await createTestWallet()
  await add(eth)
  for (const deriveType of ['BIP86', 'default', 'BIP84', 'BIP44']) await add(btc, deriveType)
  // The network given stands for all networks and has no account of its own; the signers come from
  // signNetworkIds all the same.
  const signers = await service.getSignAccounts({ networkId: allNetworks.id, indexedAccountId: 'hd-1--0' })
  expect(signers.map(({ account, deriveLabel }) => [account.address, deriveLabel])).toEqual([
    ['bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr', 'Taproot'],
    ['37VucYSaXLCAsxYyAPfbSi9eh4iEcbShgf', 'Nested SegWit'],
    ['bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu', 'Native SegWit'],
    ['1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA', 'Legacy'],
    ['0x9858EfFD232B4033E47d90003D41EC34EcaEda94', undefined],
  ])
  const message = 'It is mine – 0x41'
  for (const { account, network } of signers) {
    const signer = { networkId: network.id, address: account.address }
    const sign = (text: string) =>
      service.signInternalMessage({ ...signer, accountId: account.id, message: text })
    const signature = await sign(message)
    // With hexFormat the hex is decoded to the same text first, so both forms must pass, while one
    // added full stop must fail.
    const check = (text: string, hexFormat?: boolean) =>
      service.verifyMessage({ ...signer, message: text, signature, hexFormat })
    const hex = Buffer.from(message).toString('hex')
    expect([await check(message), await check(hex, true), await check(`${message}.`)]).toEqual([
      true,
      true,
      false,
    ])

    // What somebody sends as a code may be a login that nobody can read.
    const code = `0x${hex}`
    // The code is signed as the characters it consists of. It must therefore verify as that
    // string, and not as the message whose bytes it spells.
    const claim = { ...signer, signature: await sign(code) }
    const isSigned = (text: string) => service.verifyMessage({ ...claim, message: text })
    expect([await isSigned(code), await isSigned(message)]).toEqual([true, false])
  }
})

it('finds the one account of an imported key on whichever network it is shown, and no other', async () => {
  const { backgroundApi, service } = await createTestWallet()
  const input = await encodeSensitiveTextAsync({ text: '01'.repeat(32) })
  const { accounts } = await backgroundApi.serviceAccount.addImportedAccount({ input, networkId: polygon.id })
  const query = { networkId: polygon.id, accountId: accounts[0].id, isOthersWallet: true }
  const found = await service.getSignAccounts(query)
  // Imported on Polygon, found on Ethereum: the account keeps its id, and only the network is
  // replaced by the one that stands for its chain.
  expect(found.map(({ account, network }) => [account.id, network.id])).toEqual([[accounts[0].id, eth.id]])
  expect(await service.getSignAccounts({ ...query, accountId: 'imported--0--gone' })).toEqual([])
})

// The flag is the header minus 27. For 34 it is 7; its low two bits are 3, and 3 | 12 = 15 gives
// 42 for native SegWit. For 31 they are 0, so nested SegWit gets 8 and the header 35. A legacy
// address keeps its flag, and 39 stays because flag 12 already has the bit 8.
it.each([
  [31, 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu', 39],
  [34, 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu', 42],
  [31, '37VucYSaXLCAsxYyAPfbSi9eh4iEcbShgf', 35],
  [31, '2Mww8dCYPUpKHofjgcXcBCEGmniw9CoaiD2', 35],
  [32, '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA', 32],
  [39, '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA', 39],
])('turns the header %i of a signature by %s into %i', (header, address, expected) => {
  const sign = (first: number) => base64.encode(Uint8Array.of(first, ...new Uint8Array(64).fill(7)))
  expect(normalizeElectrumToBip137(sign(header), address)).toBe(sign(expected))
})

// 26 and 43 give the flags -1 and 16, just outside 0 to 15. The row with 64 bytes has a valid
// header, so only its length can be refused.
it.each([
  [64, 31, 'Invalid signature length'],
  [65, 26, 'Invalid signature header'],
  [65, 43, 'Invalid signature header'],
])('refuses %i bytes that begin with %i', (length, header, error) => {
  const signature = base64.encode(Uint8Array.of(header, ...new Uint8Array(length - 1)))
  expect(() => normalizeElectrumToBip137(signature, '')).toThrow(error)
})
