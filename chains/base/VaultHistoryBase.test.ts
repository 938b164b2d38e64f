/*
 * Checks how entries of the server become records of the history: which action they turn into,
 * which account they go to, when a transfer is marked as unsigned and when an entry is dropped.
 * `read` sends one entry, made by `entry` with some fields replaced, through
 * `buildOnChainHistoryTx` of a fresh vault. The last three tests call a vault of their own as
 * well, because they need several entries on one vault, accounts of several networks, or
 * `buildHistoryTx` by itself.
 */
import { expect, it } from 'vitest'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import { createAccount, createTestVault, createVaultBackground, networkId } from '../testing/testVault'
import type { AllNetworkHistoryExtraItem, VaultBackground } from './types'

/**
 * Knows a single token, with 6 decimals: a raw amount of 1500000 reads as 1.5, and a raw 1 as
 * 0.000001. Transfers of another token find no decimals here.
 */
const tokens = {
  usd: {
    info: {
      address: '0xusd',
      networkId,
      name: 'Dollar',
      symbol: 'USDX',
      decimals: 6,
      logoURI: 'icon',
      isNative: false,
      riskLevel: 0,
    },
    price: '1',
    price24h: 0,
  },
}
const transfer = { key: 'usd', token: '0xusd', from: '0xa', to: '0xb', amount: '1500000' }
const tokenApprove = { key: 'usd', token: '0xusd', spender: '0xs', amount: '1', isInfiniteAmount: false }

/**
 * A typed entry without transfers, which the vault reads as a function call unless a test replaces
 * its type or adds transfers.
 */
const entry = (fields: Partial<OnChainHistoryTx> = {}): OnChainHistoryTx => ({
  networkId,
  tx: '0x1',
  key: 'evm--1_0xa_0x1',
  status: EOnChainHistoryTxStatus.Success,
  type: 'Send',
  label: 'mint',
  from: '0xa',
  to: '0xb',
  sends: [],
  receives: [],
  nonce: 1,
  value: '0',
  gasFee: '0.1',
  gasFeeFiatValue: '3',
  riskLevel: 0,
  timestamp: 12,
  ...fields,
})

const account = { accountId: 'hd-1--account', networkId, accountAddress: '0xa' }
const read = (
  fields: Partial<OnChainHistoryTx>,
  options: {
    networkId?: string
    dbAccountCache?: Record<string, DBAccount>
    serviceAccount?: VaultBackground['serviceAccount']
  } = {},
) => {
  const { serviceAccount = createVaultBackground().serviceAccount, dbAccountCache } = options
  // The network goes into both the call and the entry, so that the two agree unless `fields` names
  // another.
  const place = { networkId: options.networkId ?? networkId }
  const vault = createTestVault({ services: { serviceAccount } })
  return vault.buildOnChainHistoryTx({
    ...account,
    ...place,
    tokens,
    nfts: {},
    dbAccountCache,
    onChainHistoryTx: entry({ ...place, ...fields }),
  })
}

// The second row has the type of an approval but no `tokenApprove`, so it falls through to its
// transfers. What it receives isn't among `tokens`: the amount stays at the raw 1500000 and is
// marked as uncounted.
it.each([
  [
    'TOKEN_APPROVE',
    { type: 'Approve', tokenApprove, sends: [transfer] },
    { tokenApprove: { amount: '0.000001', spender: '0xs', symbol: 'USDX' } },
  ],
  [
    'ASSET_TRANSFER',
    { type: 'Approve', sends: [transfer], receives: [{ ...transfer, key: 'other', token: '0xother' }] },
    {
      assetTransfer: {
        sends: [{ amount: '1.5', symbol: 'USDX' }],
        receives: [{ amount: '1500000', isUncounted: true }],
      },
    },
  ],
  [
    'FUNCTION_CALL',
    { functionCode: '0x12' },
    { functionCall: { functionName: 'mint', functionHash: '0x12' } },
  ],
  ['UNKNOWN', { type: '' }, { unknownAction: { from: '0xa', to: '0xb' } }],
])('reads an entry of the server as %s', async (type, fields, action) => {
  expect(await read(fields)).toMatchObject({
    id: 'evm--1_0xa_0x1',
    isLocalCreated: false,
    decodedTx: {
      txid: '0x1',
      owner: '0xa',
      createdAt: 12_000,
      isFinal: true,
      actions: [{ type, ...action }],
    },
  })
})

it.each([
  ['EVM', networkId],
  ['Tron', presetNetworksMap.trx.id],
  ['Conflux', presetNetworksMap.cfx.id],
  ['NEO', presetNetworksMap.neon3.id],
])(
  'names whom the account paid on %s as it signed, and marks what others say that it gave',
  async (_, id) => {
    const readSends = async (from: string, to = '0xfriend') => {
      // Two logged transfers with different recipients, '0xb' and '0xcollector', show whether the
      // log or the signed transaction decides who was paid.
      const logged = [transfer, { ...transfer, to: '0xcollector' }]
      const found = await read({ from, to, sends: logged }, { networkId: id })
      return found?.decodedTx.actions[0]?.assetTransfer?.sends.map(({ to, isUnsigned }) => [to, isUnsigned])
    }
    // '0xA' counts as the account '0xa', whatever the case. Since the account signed, both sends
    // name the entry's own recipient in place of the logged ones, and neither is marked.
    expect(await readSends('0xA')).toEqual(Array(2).fill(['0xfriend', undefined]))
    // Whoever creates a contract pays nobody, whatever it logs.
    expect(await readSends('0xA', '')).toEqual(Array(2).fill(['', undefined]))
    // Somebody else signed: the logged recipients stay, and both sends are marked as not signed by
    // the account.
    expect(await readSends('0xother')).toEqual([
      ['0xb', true],
      ['0xcollector', true],
    ])
  },
)

it('marks what a token’s maker moved out of an account on Aptos, where some leave zeros out', async () => {
  const readSend = async (from: string) => {
    // The transfer leaves from '0xstore', which isn't the account's address, so the mark has to
    // depend on the sender of the entry and not on that of the transfer.
    const sends = [{ ...transfer, from: '0xstore' }]
    const found = await read({ from, sends }, { networkId: presetNetworksMap.apt.id })
    const [send] = found?.decodedTx.actions[0]?.assetTransfer?.sends ?? []
    return [send?.to, send?.isUnsigned]
  }
  // '0x0A' and '0xa' are the same address once the leading zero and the case are ignored.
  expect(await readSend('0x0A')).toEqual(['0xb', undefined])
  expect(await readSend('')).toEqual(['0xb', undefined])
  expect(await readSend('0xmaker')).toEqual(['0xb', true])
})

it('takes nothing that was paid to oneself for a cancellation', async () => {
  const nothing = { ...transfer, key: '', token: '', to: '0xa', amount: '0' }
  const readType = async (fields: Partial<OnChainHistoryTx>) =>
    (await read({ from: '0xa', to: '0xA', sends: [nothing], receives: [nothing], ...fields }))?.replacedType
  // Sender and recipient differ in case only and the amount is zero, which together make a
  // cancellation.
  expect(await readType({})).toBe(EReplaceTxType.Cancel)
  // Each case breaks one condition: another recipient, a function that is called, or an amount
  // above zero.
  for (const other of [
    { to: '0xb' },
    { functionCode: '0x12345678' },
    { sends: [{ ...nothing, amount: '1' }] },
  ]) {
    expect(await readType(other)).toBeUndefined()
  }
})

it('leaves an entry out that can’t be read', async () => {
  expect(await read({ tx: '' })).toBeUndefined()
  // An amount that isn't a number makes the reading fail inside the vault. The caller gets
  // `undefined`, not a rejected promise.
  expect(await read({ sends: [{ ...transfer, amount: 'many' }] })).toBeUndefined()
})

it('reads the account of a page once', async () => {
  // Both entries share this cache and start together, before either could fill it. Without the
  // vault's lock each would read the account, and `reads` would be 2.
  const dbAccountCache: Record<string, DBAccount> = {}
  let reads = 0
  const serviceAccount = {
    ...createVaultBackground().serviceAccount,
    getDBAccountSafe: async () => {
      reads += 1
      return createAccount()
    },
    // Takes the address from the account passed in, so the owners compared below also prove that
    // the second entry was given the cached account.
    getAccountAddressForApi: async ({ dbAccount }: { dbAccount?: DBAccount }) => dbAccount?.address ?? '',
    getAccountXpub: async () => undefined,
  }
  const vault = createTestVault({ services: { serviceAccount } })
  const page = await Promise.all(
    ['0x1', '0x2'].map((tx) =>
      vault.buildOnChainHistoryTx({
        ...account,
        tokens,
        nfts: {},
        dbAccountCache,
        onChainHistoryTx: entry({ tx }),
      }),
    ),
  )
  expect(page.map((item) => item?.decodedTx.owner)).toEqual(Array(2).fill(createAccount().address))
  expect(reads).toBe(1)
})

it('gives an entry of all networks to the account that it belongs to', async () => {
  const [btc, kaspa] = [presetNetworksMap.btc.id, presetNetworksMap.kaspa.id]
  const items: AllNetworkHistoryExtraItem[] = [
    { accountId: 'btc-x', networkId: btc, accountAddress: 'x', accountXpub: 'X' },
    { accountId: 'btc-y', networkId: btc, accountAddress: 'y', accountXpub: 'Y' },
    { accountId: 'eth', networkId, accountAddress: 'e' },
    { accountId: 'kas-1', networkId: kaspa, accountAddress: 'k1' },
    { accountId: 'kas-2', networkId: kaspa, accountAddress: 'k2' },
  ]
  const vault = createTestVault()
  const findOwner = async (fields: Partial<OnChainHistoryTx>, all = presetNetworksMap.zodoradaz.id) => {
    const found = await vault.buildOnChainHistoryTx({
      ...account,
      networkId: all,
      tokens,
      nfts: {},
      onChainHistoryTx: entry(fields),
      allNetworkHistoryExtraItems: items,
    })
    return found?.decodedTx.accountId
  }
  // Two accounts share this network, so the network can't decide. The key contains 'Y', the
  // extended public key of `btc-y`.
  expect(await findOwner({ networkId: btc, key: `${btc}_Y_1` })).toBe('btc-y')
  // These accounts have no extended public key; the address 'k2' in the key tells them apart.
  expect(await findOwner({ networkId: kaspa, key: `${kaspa}_k2_1` })).toBe('kas-2')
  // The key names '0xa' while the item's address is 'e': as the only account on its network, it is
  // found by the network alone.
  expect(await findOwner({})).toBe('eth')
  // None of the items is on this network, so the entry stays with the account that was asked
  // about.
  expect(await findOwner({ networkId: 'evm--56' })).toBe(account.accountId)
  // A server's answer may lack it.
  expect(await findOwner({ key: undefined })).toBeUndefined()
  // When a single network is asked for, the items are left aside, although `eth` would match.
  expect(await findOwner({}, networkId)).toBe(account.accountId)
})

it('keeps what an entry had that a new one replaces', async () => {
  const vault = createTestVault()
  const decodedTx = (await read({}))?.decodedTx
  if (!decodedTx) throw new Error('No entry')
  const historyTxToMerge = { id: 'old', isLocalCreated: true, decodedTx }
  const signedTx = { txid: '0x9', rawTx: '', encodedTx: {} }
  // The spread gives the call an object of its own, because `buildHistoryTx` writes into the
  // transaction that it's given. `decodedTx` is used again below and must not take on '0x9'.
  const merged = await vault.buildHistoryTx({
    decodedTx: { ...decodedTx, signer: '0xsigner' },
    signedTx,
    historyTxToMerge,
    accountAddress: '0xa',
  })
  expect(merged).toMatchObject({
    id: 'old',
    isLocalCreated: true,
    decodedTx: { txid: '0x9', signer: '0xsigner' },
  })
  // '0xme' can only come from the fallback: the account service of this test gives no address, so
  // the one handed in becomes the owner and, through `isSigner`, the signer too.
  const own = await vault.buildHistoryTx({ decodedTx, isSigner: true, accountAddress: '0xme' })
  expect(own.decodedTx.signer).toBe('0xme')
})
