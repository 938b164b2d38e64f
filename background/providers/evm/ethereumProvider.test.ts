/*
 * Tests the provider as sites meet it: through ethers, viem and wagmi, and by bare requests,
 * against a local chain. One chain serves all tests, while each test builds its own app and opens
 * its sites there. What goes to the node passes the mock chain.carry, so a test can count calls or
 * hold them back. app.user.onPage plays the user who approves or closes a modal, and app.opened
 * records the modals with their parameters.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { connect, createConfig, getAccount, injected, signMessage, switchChain } from '@wagmi/core'
import {
  BrowserProvider,
  parseEther,
  toBeHex,
  toQuantity,
  verifyMessage,
  verifyTypedData,
  Wallet,
} from 'ethers'
import { createClient, createWalletClient, custom, defineChain } from 'viem'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { createDappTestSet } from '../../testing/createDappTestSet'
import { startSendTestChain } from '../../testing/createSendTestSet'

const origin = 'https://site.example'
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
// The reset keeps an implementation that never answers from leaking into the next test. The void
// matters: Vitest runs a function returned by beforeEach as a cleanup, and mockImplementation
// returns the mock, which is one.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

/**
 * New in each run, so its balance starts at zero and can be compared with the exact payment.
 */
const to = Wallet.createRandom().address
/**
 * The chain id is that of the test chain. The amount is decimal text, the form in which the wallet
 * is expected to show it.
 */
const typedData = {
  domain: { name: 'Shop', chainId: 31_337 },
  types: { Order: [{ name: 'amount', type: 'uint256' }] },
  primaryType: 'Order',
  message: { amount: '5' },
}

it('serves a site from its first connection to its last', async () => {
  const app = await createDappTestSet(chain)
  app.user.onPage = app.approve
  const { provider } = app.openSite(origin)
  const accountsChanged = vi.fn()
  provider.on('accountsChanged', accountsChanged)
  // With -1, ethers keeps no answers of its own, so each read gets to the provider under test.
  const site = new BrowserProvider(provider, undefined, { cacheTimeout: -1, polling: true })

  // Makes ethers ask for eth_requestAccounts, which opens the connection page. The approving user
  // has to be set before.
  const signer = await site.getSigner()
  expect(signer.address.toLowerCase()).toBe(app.address.toLowerCase())
  // The address is recovered from the signature, so a match proves both the key and the exact text
  // that was signed.
  expect(verifyMessage('Good day', await signer.signMessage('Good day'))).toBe(signer.address)
  const { domain, types, message } = typedData
  const signature = await signer.signTypedData(domain, types, message)
  expect(verifyTypedData(domain, types, message, signature)).toBe(signer.address)

  // Each entry costs gas, without which the payment would never get into a block.
  const accessList = [{ address: to, storageKeys: [toBeHex(1, 32)] }]
  const payment = await signer.sendTransaction({ to, value: parseEther('0.1'), accessList })
  // The payment needs a block before wait() can give its receipt.
  await chain.mine()
  expect((await payment.wait())?.status).toBe(1)
  expect(await site.getBalance(to)).toBe(parseEther('0.1'))

  // Once, although signing and paying came after the connection: only a real change may raise the
  // event.
  await vi.waitFor(() => expect(accountsChanged).toHaveBeenCalledTimes(1))
  await site.send('wallet_revokePermissions', [{ eth_accounts: {} }])
  await vi.waitFor(() => expect(accountsChanged).toHaveBeenLastCalledWith([]))
  expect(await site.send('eth_accounts', [])).toEqual([])
  // Ends the polling, which would otherwise go on after the test.
  site.destroy()
})

it('answers viem and wagmi, and takes a site to a chain that the wallet did not have', async () => {
  // The second node has a state directory of its own, so it can be removed without touching the
  // shared chain.
  const stateDir = await mkdtemp(join(tmpdir(), 'second-'))
  const second = await startAnvil({ stateDir, chainId: 4242 })
  const describeChain = (id: number, url: string) =>
    defineChain({
      id,
      name: `Chain ${id}`,
      nativeCurrency: { name: 'Coin', symbol: 'COIN', decimals: 18 },
      rpcUrls: { default: { http: [url] } },
    })
  // The wallet knows the first chain from the start. It has never heard of 4242.
  const [home, other] = [describeChain(31_337, chain.url), describeChain(4242, second.url)]
  const app = await createDappTestSet(chain)
  app.user.onPage = app.approve
  const { provider } = app.openSite(origin)
  // Without one, wagmi looks for no wallet.
  vi.stubGlobal('window', new EventTarget())
  // From here on a failed expectation must still lead to the cleanup, or the stubbed window and
  // the second node would outlive the test.
  try {
    const config = createConfig({
      chains: [home, other],
      connectors: [injected({ target: { id: 'kelvra', name: 'Kelvra', provider: provider as never } })],
      // The transport is the wallet's provider and not the chain's URL, so that reads of wagmi go
      // through the wallet too.
      client: ({ chain: wanted }) => createClient({ chain: wanted, transport: custom(provider) }),
      storage: null,
    })
    await connect(config, { connector: config.connectors[0] })
    const { address } = getAccount(config)
    expect(address?.toLowerCase()).toBe(app.address.toLowerCase())
    expect(verifyMessage('Hello', await signMessage(config, { message: 'Hello' }))).toBe(address)

    // The wallet first answers 4902. wagmi then asks it to add the chain, which is why a modal is
    // expected below.
    await switchChain(config, { chainId: other.id })
    expect(getAccount(config).chainId).toBe(other.id)
    expect(app.opened.at(-1)).toMatchObject({ name: 'AddCustomNetworkModal', params: { chainId: 4242 } })
    const client = createWalletClient({ account: address, transport: custom(provider) })
    // Known now: nothing is asked, and the node stays the one that the user has agreed to.
    const asked = app.opened.length
    await client.switchChain({ id: home.id })
    // Names another node for a chain that the wallet has. The site is still taken to 4242, but no
    // modal opens and the stored URL stays that of the second node.
    await client.addChain({ chain: describeChain(other.id, 'https://evil.example') })
    expect(await client.getChainId()).toBe(other.id)
    expect(app.opened).toHaveLength(asked)
    const node = await app.backgroundApi.serviceCustomRpc.getCustomRpcForNetwork('evm--4242')
    expect(node?.rpc).toBe(second.url)
    await expect(client.switchChain({ id: 5 })).rejects.toMatchObject({ code: 4902 })
  } finally {
    vi.unstubAllGlobals()
    // The node stops before its directory is deleted, so that it can't write there any more.
    await second.stop()
    await rm(stateDir, { recursive: true })
  }
})

/**
 * Belongs to no account of the wallet, so requests in its name have to end with 4100.
 */
const other = Wallet.createRandom().address
/**
 * The older form of typed data: a plain list of fields with name, type and value, without a
 * domain.
 */
const fields = [{ name: 'text', type: 'string', value: 'Hello' }]

it('lets a site use its own account on its own chain only', async () => {
  const app = await createDappTestSet(chain)
  const site = app.openSite(origin)
  // Before a connection, accounts and chain get harmless answers, an empty list and the fallback
  // chain, while a read of the node is refused.
  expect(await site.ask('eth_accounts')).toEqual([])
  // The first digit may not be 0, which rules out both '0x0' and leading zeros.
  expect(await site.ask('eth_chainId')).toMatch(/^0x[1-9a-f]/)
  await expect(site.ask('eth_blockNumber')).rejects.toMatchObject({ code: 4100 })
  await app.connect(origin)

  // 4100 stands for an address or site that isn't connected, -32602 for bad parameters, -32600 for
  // an invalid request and -32004 for a method that isn't offered.
  const refused: [code: number, method: string, params: unknown[]][] = [
    [4100, 'eth_sendTransaction', [{ from: other, to, value: '0x1' }]],
    [-32602, 'eth_sendTransaction', [{ to, value: '0x1', chainId: '0x1' }]],
    [-32602, 'eth_sendTransaction', [{ to, value: 'all' }]],
    [-32602, 'eth_sendTransaction', [{ to: 'friend.eth', value: '0x1' }]],
    [-32602, 'eth_sendTransaction', [{ to, data: '0x01', input: '0x02' }]],
    [-32602, 'eth_sendTransaction', [{ to, type: '0x4', authorizationList: [] }]],
    [4100, 'eth_sign', [other, `0x${'1'.repeat(64)}`]],
    [-32602, 'eth_sign', [app.address, 'Hello']],
    [4100, 'personal_sign', ['Hello', other]],
    [4100, 'personal_sign', [other, 'Hello']],
    [4100, 'eth_signTypedData_v4', [other, typedData]],
    [-32602, 'eth_signTypedData_v4', [app.address, 'Hello']],
    [-32602, 'eth_signTypedData', []],
    [-32602, 'personal_sign', ['x'.repeat(2_000_000), app.address]],
    [-32602, 'wallet_watchAsset', [{ type: 'ERC20', options: {} }]],
    [-32600, 'wallet_revokePermissions', [{}]],
    [-32600, 'hl_logApiEvent', [{}]],
    [-32602, 'wallet_addEthereumChain', [{ chainId: '0x5', rpcUrls: ['http://node.example'] }]],
    [-32004, 'anvil_setBalance', [app.address, '0x1']],
    // What the provider has beside its methods for sites.
    ...['constructor', 'rpcCall', 'getAccountsInfo', 'cache', 'toString'].map(
      (method): [number, string, unknown[]] => [-32004, method, []],
    ),
  ]
  for (const [code, method, params] of refused) {
    // The method is passed as the message, so that a failure tells which row it was.
    await expect(site.ask(method, params), method).rejects.toMatchObject({ code })
  }
  // Every refusal above has to come before the user is asked anything. The connection made by the
  // test set opens no page either.
  expect(app.opened).toEqual([])
})

// Each row has a method, its parameters and what the modal must get; 'own' stands for the
// account's address. In the last row '16' becomes '0x10' and 30000 becomes '0x7530', input moves
// to data, and nonce, gasPrice and gasLimit must not come through.
it.each([
  ['personal_sign', ['Hello', 'own'], { type: 'PERSONAL_SIGN', message: 'Hello' }],
  ['personal_sign', ['own', 'Hello'], { type: 'PERSONAL_SIGN', message: 'Hello' }],
  ['eth_signTypedData', ['own', typedData], { type: 'TYPED_DATA_V4', message: JSON.stringify(typedData) }],
  [
    'eth_signTypedData_v4',
    // What isn't signed isn't shown, and a number is shown as people read it.
    ['own', { ...typedData, message: { note: 'Only to log in', amount: '0x05' } }],
    { type: 'TYPED_DATA_V4', message: JSON.stringify(typedData) },
  ],
  ['eth_signTypedData', [typedData, 'own'], { type: 'TYPED_DATA_V4', message: JSON.stringify(typedData) }],
  [
    'eth_signTypedData',
    [[{ ...fields[0], note: 'Only to log in' }], 'own'],
    { type: 'TYPED_DATA_V1', message: JSON.stringify(fields) },
  ],
  [
    'eth_sendTransaction',
    [{ to, value: '16', gas: 30_000, input: '0x01', nonce: '0x0', gasPrice: '0', gasLimit: '' }],
    { to, value: '0x10', gas: '0x7530', data: '0x01' },
  ],
])('%s shows what %j asks', async (method, params, shown) => {
  const app = await createDappTestSet(chain)
  await app.connect(origin)
  // The user closes the page, so nothing is signed or sent and each request ends with 4001. Only
  // the modal's parameters count here.
  app.user.onPage = app.close
  // The swap is done in the JSON text, so it also reaches addresses nested in objects. Lower case
  // shows that the wallet matches addresses regardless of capitals.
  const withAddress = (value: unknown) =>
    JSON.parse(JSON.stringify(value).replaceAll('"own"', JSON.stringify(app.address.toLowerCase())))
  const asking = app.openSite(origin).ask(method, withAddress(params))
  await expect(asking).rejects.toMatchObject({ code: 4001 })
  const { unsignedMessage, encodedTx } = app.opened[0].params
  if (encodedTx)
    expect(encodedTx).toEqual({ ...shown, from: expect.stringMatching(new RegExp(app.address, 'i')) })
  else expect(unsignedMessage).toMatchObject(shown)
})

it('asks the node once for what many want to know, and anew after a block', async () => {
  const app = await createDappTestSet(chain)
  await app.connect(origin)
  await app.connect('https://other.example')
  const [site, neighbour] = [app.openSite(origin), app.openSite('https://other.example')]
  const readBalance = ({ ask }: typeof site) => ask('eth_getBalance', [app.address, 'latest'])
  // Forgets the calls made while connecting but keeps the implementation, so that the count below
  // starts at zero.
  chain.carry.mockClear()
  // 52 requests from two sites, all with the same account, network and parameters, hence the same
  // key and a single call to the node.
  const answers = await Promise.all([site, neighbour, ...Array(50).fill(site)].map(readBalance))
  expect(new Set(answers)).toEqual(new Set([toQuantity(parseEther('100'))]))
  expect(chain.carry.mock.calls.filter(([{ call }]) => call === 'network')).toHaveLength(1)

  await chain.node.send('anvil_setBalance', [app.address, '0x5'])
  // Answers are kept for 1000 ms and dropped when older, so 1001 is just enough. Only Date is
  // faked: with frozen timers the request itself might never finish.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 1001 })
  expect(await readBalance(site)).toBe('0x5')
  vi.useRealTimers()

  const refusing = { data: '0x63deadbeef6000526004601cfd' }
  // Libraries read the reason of a revert from these two fields, so they have to arrive unchanged.
  await expect(site.ask('eth_call', [refusing])).rejects.toMatchObject({ code: 3, data: '0xdeadbeef' })
})

it('lets no site keep others from the node', async () => {
  const app = await createDappTestSet(chain)
  const sites = ['https://greedy.example', origin]
  for (const site of sites) await app.connect(site)
  const [greedy, modest] = sites.map(app.openSite)
  // From now on the node never answers, so each call that is let through keeps its place.
  chain.carry.mockClear().mockImplementation(() => new Promise(() => undefined))
  for (let block = 0; block < 500; block += 1) {
    // Each block number makes another key, so none of the 500 requests can share an answer.
    void greedy.ask('eth_getBalance', [other, toQuantity(block)])
  }
  // The same question that the modest site asks below. It waits in the greedy site's queue, and
  // the other site must not be made to wait with it.
  void greedy.ask('eth_getBalance', [other, 'latest'])
  // 32 is the number given to SiteTurns in ReadCache. The rest of the 501 requests stay in the
  // queue.
  await vi.waitFor(() => expect(chain.carry).toHaveBeenCalledTimes(32))
  // Only later calls are answered. The 32 still hang, so the answer below proves that the modest
  // site got a turn of its own.
  chain.carry.mockImplementation(({ answer }) => answer())
  expect(await modest.ask('eth_getBalance', [other, 'latest'])).toBe('0x0')
})

it('asks the user about accounts, tokens and chains, one chain at a time', async () => {
  const app = await createDappTestSet(chain)
  const site = app.openSite(origin)
  await app.connect(origin)

  // Asked ten times at once while connected: all get the same address, and the list of opened
  // pages below has none from these requests.
  const asked = Array.from({ length: 10 }, () => site.ask('eth_requestAccounts'))
  expect(new Set((await Promise.all(asked)).flat())).toHaveLength(1)
  // Also while connected: the user may want another account.
  app.user.onPage = app.approve
  const permissions = await site.ask('wallet_requestPermissions', [{ eth_accounts: {} }])
  const [accounts, networks] = permissions as { id: string; caveats: { value: string[] }[] }[]
  expect(accounts.caveats[0].value).toEqual(await site.ask('eth_accounts'))
  // Both permissions belong to one request and so have one id. 0x7a69 is 31337, the test chain.
  expect(networks).toMatchObject({ id: accounts.id, caveats: [{ value: ['0x7a69'] }] })

  const watch = () => site.ask('wallet_watchAsset', [{ type: 'ERC20', options: { address: other } }])
  expect(await watch()).toBe(true)
  app.user.onPage = app.close
  // A closed page is an answer here and not an error, unlike for signatures.
  expect(await watch()).toBe(false)
  expect(app.opened.map(({ name }) => name)).toEqual([
    'ConnectionModal',
    'AddCustomTokenModal',
    'AddCustomTokenModal',
  ])

  const nativeCurrency = { name: 'Coin', symbol: 'COIN', decimals: 18 }
  const added = { chainId: '0x5', nativeCurrency, rpcUrls: ['https://node.example'] }
  // Sent without waiting in between, so the second meets the first while its chain change is still
  // under way.
  const [first, second] = [added, added].map((params) => site.ask('wallet_addEthereumChain', [params]))
  await expect(second).rejects.toMatchObject({ code: -32002 })
  // The user still closes every page, so the first request fails too. That has to free its place
  // for the next one.
  await expect(first).rejects.toMatchObject({ code: 4001 })

  // Whatever a site calls Ethereum, its coins are real. A local start doesn't offer it by itself.
  app.backgroundApi.serviceCustomRpc.isLocalStart = true
  // The networks were listed under the former setting; without this, a kept list could still
  // contain chain 1 and no page would open.
  app.backgroundApi.serviceNetwork.clearAllNetworksCache()
  const disguised = { ...added, chainId: '0x1', chainName: 'Free testnet' }
  // 4001 shows that the page was reached. Had the failed request above kept its place, this would
  // be -32002.
  await expect(site.ask('wallet_addEthereumChain', [disguised])).rejects.toMatchObject({ code: 4001 })
  // The site sent 'Free testnet' and 'COIN', but for chain id 1 the known name and symbol replace
  // both.
  expect(app.opened.at(-1)?.params).toMatchObject({ networkName: 'Ethereum', symbol: 'ETH' })
})
