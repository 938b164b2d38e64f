/*
 * Tests how a site's proposal becomes account slots for the user to fill, and then the namespaces
 * of a session. Both steps get the same small table of chains, so the results don't depend on the
 * wallet's real networks. Further cases cover refusals, oversized proposals and the choice of
 * methods.
 */
import { expect, it } from 'vitest'
import type { ConnectionAccountInfo } from '../../dbs/simple/dappConnectionSlots'
import { EWalletConnectNamespaceType } from './chains'
import {
  buildWalletConnectNamespace,
  getNotSupportedChains,
  getSessionApprovalAccountInfo,
} from './namespaces'

const table = ['1', '10', '137'].map((chainId) => ({
  chainId,
  networkId: `evm--${chainId}`,
  wcNamespace: EWalletConnectNamespaceType.evm,
  networkName: '',
  wcChain: `eip155:${chainId}`,
}))
const want = (chains: string[], methods: string[] = []) => ({ chains, methods, events: [] })
const account: ConnectionAccountInfo = {
  networkImpl: 'evm',
  address: '0xa',
  accountId: 'a',
  networkId: 'evm--1',
  walletId: 'w',
  indexedAccountId: 'i',
  deriveType: 'default',
  focusedWallet: undefined,
  othersWalletAccountId: undefined,
}
const solana = want(['solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp'])

// Each row holds a title, a proposal and the chains expected for it, in order. In the first, 1 and
// 137 are required and come first, then the optional 10; 99999, the bare "5" and Solana are left
// out. In the last, 99999 stays although the table lacks it, because it is required beside a chain
// that is there.
it.each([
  [
    'more of what is required, as far as the wallet has it',
    {
      requiredNamespaces: { eip155: want(['eip155:1', 'eip155:137']) },
      optionalNamespaces: { eip155: want(['eip155:10', 'eip155:99999', '5']), solana },
    },
    { eip155: ['eip155:1', 'eip155:137', 'eip155:10'] },
  ],
  [
    'whatever it has, where everything is optional',
    { requiredNamespaces: {}, optionalNamespaces: { solana, eip155: want(['eip155:99999', 'eip155:10']) } },
    { eip155: ['eip155:10'] },
  ],
  [
    'a required chain that it lacks, beside one that it has',
    { requiredNamespaces: { eip155: want(['eip155:1', 'eip155:99999']) }, optionalNamespaces: {} },
    { eip155: ['eip155:1', 'eip155:99999'] },
  ],
])('gives a site %s', (_, proposal, chains) => {
  const slots = getSessionApprovalAccountInfo(proposal, table)
  // One slot for the whole family, however many of its chains the site names.
  expect(slots.map(({ impl, accountSelectorNum }) => [impl, accountSelectorNum])).toEqual([['evm', 1000]])
  const session = buildWalletConnectNamespace({ proposal, accountsInfo: [account] }, table)
  expect(Object.fromEntries(Object.entries(session).map(([key, value]) => [key, value.chains]))).toEqual(
    chains,
  )
  // The account belongs to evm--1, yet its address is listed under each chain granted, as in
  // "eip155:10:0xa".
  expect(session.eip155.accounts).toEqual(chains.eip155.map((chain) => `${chain}:0xa`))
})

it('takes no time for thousands of families that it lacks', () => {
  // The one known family comes last, behind 20,000 others that must yield no slot.
  const others = Array.from({ length: 20_000 }, (_, index) => [`a${index}`, want([`a${index}:1`])])
  const optionalNamespaces = Object.fromEntries([...others, ['eip155', want(['eip155:1'])]])
  const start = performance.now()
  expect(getSessionApprovalAccountInfo({ requiredNamespaces: {}, optionalNamespaces }, table)).toHaveLength(1)
  expect(performance.now() - start).toBeLessThan(3000)
})

it('has nothing for a site that requires what it lacks', () => {
  // A whole required family is missing here, so the chain that the wallet does have doesn't help.
  const proposal = { requiredNamespaces: { eip155: want(['eip155:1']), solana }, optionalNamespaces: {} }
  expect(() => getSessionApprovalAccountInfo(proposal, table)).toThrow('Namespace not supported')
  // A key may itself be a chain. "eip155:7" stands both as a key and in a list but is reported
  // once, and "5" is reported as written.
  expect(getNotSupportedChains({ 'eip155:7': {}, eip155: want(['5', 'eip155:7']) }, table)).toEqual([
    '5',
    'eip155:7',
  ])
})

it.each(['chains', 'methods', 'events'])('refuses a site that requires endless %s', (list) => {
  const eip155 = {
    ...want(['eip155:1']),
    [list]: Array.from({ length: 2000 }, (_, index) => `eip155:${index}`),
  }
  const proposal = { requiredNamespaces: { eip155 }, optionalNamespaces: {} }
  expect(() => getSessionApprovalAccountInfo(proposal, table)).toThrow('Too much')
})

it('answers reads only where the site asks for them', () => {
  const methods = ['personal_sign', 'eth_getBalance', 'eth_unknown']
  const proposal = { requiredNamespaces: {}, optionalNamespaces: { eip155: want(['eip155:1'], methods) } }
  const { eip155 } = buildWalletConnectNamespace({ proposal, accountsInfo: [account] }, table)
  // `eth_sendTransaction` is granted unasked, as one of the family's own methods. `eth_getBalance`
  // isn't among those and is there because the site named it.
  expect(eip155.methods).toEqual(expect.arrayContaining(['eth_sendTransaction', 'eth_getBalance']))
  expect(eip155.methods).not.toContain('eth_unknown')
})
