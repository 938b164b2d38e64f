/*
 * Runs the wallet's side of WalletConnect against a site's client, over a relay and a test chain
 * that the tests share. A test opens a wallet, lets the site propose a session, and hands the link
 * to the wallet; the promise called session then settles on the site's side. Pages that the wallet
 * opens are answered by the handler in user.onPage, which tests swap to approve, close or ignore
 * them. Restarts stop one wallet and start another from the same app, which has to carry on from
 * what was stored.
 */
import { verifyMessage, Wallet } from 'ethers'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import type { BackgroundApi } from '../../api/BackgroundApi'
import { createDappTestSet } from '../../testing/createDappTestSet'
import { startSendTestChain } from '../../testing/createSendTestSet'
import { playSites } from '../../testing/playSites'
import { proposeSession, stopWalletSide } from '../../testing/proposeSession'
import { startRelay } from '../../testing/startRelay'

const url = 'https://site.example'
const testChain = 'eip155:31337'

let chain: Awaited<ReturnType<typeof startSendTestChain>>
let relay: Awaited<ReturnType<typeof startRelay>>
beforeAll(async () => {
  // Else all clients of this process are one.
  vi.stubEnv('DISABLE_GLOBAL_CORE', 'true')
  chain = await startSendTestChain()
  relay = await startRelay()
})
afterAll(async () => {
  await relay.stop()
  await chain.stop()
  vi.unstubAllEnvs()
})

/**
 * Wallets that still have to be stopped. Setting the relay adds one and stopping takes it out, so
 * a test that restarts its wallet leaves just the last one for the cleanup.
 */
const running = new Set<BackgroundApi>()
const stopWallet = async (backgroundApi: BackgroundApi) => {
  running.delete(backgroundApi)
  await stopWalletSide(backgroundApi)
}
const listStored = async () =>
  (await platform.keyValueStorage.getAllKeys()).filter((key) => key.startsWith('walletConnect:'))
afterEach(async () => {
  // Comes first because one test fakes the timers, and stopping a wallet could otherwise wait on a
  // clock that it doesn't expect.
  vi.useRealTimers()
  await Promise.all([...running].map(stopWallet))
  await platform.keyValueStorage.multiRemove(await listStored())
  await Promise.all([...running].map(({ serviceWalletConnect }) => serviceWalletConnect.eraseKeys()))
})

/**
 * Has to run before the wallet connects or resumes. A restarted wallet is a new object and needs
 * it again.
 */
const setRelay = (backgroundApi: BackgroundApi) => {
  running.add(backgroundApi)
  backgroundApi.serviceWalletConnect.relayUrl = relay.url
}
/**
 * Pages are approved unless the test sets another handler afterwards.
 */
const openWallet = async () => {
  const app = await createDappTestSet(chain)
  setRelay(app.backgroundApi)
  app.user.onPage = app.approve
  return app
}

const solana = {
  chains: ['solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp'],
  methods: ['solana_signMessage'],
  events: [],
}
const bitcoin = { chains: ['bip122:000000000019d6689c085ae165831e93'], methods: ['signMessage'], events: [] }
/**
 * The last chain is one that the wallet doesn't know: sessions are expected to have the first two
 * and leave it out.
 */
const ethereum = {
  chains: ['eip155:1', testChain, 'eip155:99999'],
  methods: ['eth_sendTransaction', 'personal_sign', 'eth_getBalance'],
  events: ['accountsChanged', 'chainChanged'],
}

const propose = (optionalNamespaces: Parameters<typeof proposeSession>[0]['optionalNamespaces']) =>
  proposeSession({ relayUrl: relay.url, url, optionalNamespaces })

/**
 * Stored connections by the site's origin, or an empty object before there are any. Tests poll
 * this, as the site can have its session before the wallet has written the record.
 */
const readConnections = async ({ simpleDb }: BackgroundApi) =>
  (await simpleDb.dappConnection.getRawData())?.data.walletConnect ?? {}

it('serves a site by its link, also after a restart, until the site ends it', async () => {
  const app = await openWallet()
  const { site, link, session } = await propose({ eip155: ethereum, solana, bip122: bitcoin })
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  const { topic, namespaces } = (await session) ?? {}
  // Solana and Bitcoin were offered as optional, so they are left out and don't make the proposal
  // fail.
  expect(Object.keys(namespaces ?? {})).toEqual(['eip155'])
  expect(namespaces?.eip155.accounts).toEqual([`eip155:1:${app.address}`, `${testChain}:${app.address}`])

  const to = Wallet.createRandom().address
  const payment = { method: 'eth_sendTransaction', params: [{ from: app.address, to, value: '0x1' }] }
  const { web3Wallet } = app.backgroundApi.serviceWalletConnect.walletSide
  // The payment goes through but its answer can't be sent, so the site is still waiting when the
  // wallet stops. Seeing the call to respond shows that the payment was dealt with before that.
  const respond = vi.spyOn(web3Wallet ?? expect.fail(), 'respond').mockRejectedValue(new Error('offline'))
  const paid = site.request<string>(payment, testChain)
  await vi.waitFor(() => expect(respond).toHaveBeenCalled(), 10_000)
  await stopWallet(app.backgroundApi)
  const message = { method: 'personal_sign', params: ['0x4869', app.address] }
  // Asked while no wallet is running, so the restarted one has to pick it up from the relay.
  const signed = site.request<string>(message, testChain)

  const restarted = await app.startApp()
  setRelay(restarted)
  // The restarted wallet gets its own set of pages, so the count at the end leaves out those
  // opened before the restart.
  const sites = await playSites({ ...app, backgroundApi: restarted })
  sites.user.onPage = sites.approve
  await restarted.serviceWalletConnect.resumeSessions()
  await restarted.servicePassword.unLockApp()
  // Nobody is asked to pay twice.
  const txid = await paid
  // A receipt exists only once the transaction is in a block.
  await chain.mine()
  expect((await chain.node.getTransactionReceipt(txid))?.to).toBe(to)
  // 0x4869 is "Hi" in hex. The address recovered from the signature has to be the account's.
  expect(verifyMessage('Hi', await signed)).toBe(app.address)
  // The one page is for the signature: the payment was approved before the restart and must not be
  // asked for again.
  expect(sites.opened).toHaveLength(1)

  expect(await readConnections(restarted)).toMatchObject({ [url]: { walletConnectTopic: topic } })
  await site.disconnect()
  // The site's call can return before the wallet has heard of it through the relay, hence the
  // polling.
  await vi.waitFor(async () => expect(await readConnections(restarted)).toEqual({}))
  await restarted.servicePassword.setPasswordSetStatus(false)
})

it('asks again what a restart interrupted, but for nothing that was paid before it', async () => {
  const app = await openWallet()
  // Leaves the connection page open, so that the wallet stops with the proposal unanswered.
  app.user.onPage = () => undefined
  const { site, link, session } = await propose({ eip155: ethereum })
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  await vi.waitFor(() => expect(app.opened).toHaveLength(1))
  // Stops the given wallet, starts another with the same app, and unlocks it with pages that
  // approve. Sessions are not resumed here; the caller does that or uses the link.
  const restart = async (before: BackgroundApi) => {
    await stopWallet(before)
    const backgroundApi = await app.startApp()
    setRelay(backgroundApi)
    const sites = await playSites({ ...app, backgroundApi })
    sites.user.onPage = sites.approve
    await backgroundApi.servicePassword.unLockApp()
    return { ...sites, backgroundApi }
  }
  const { backgroundApi } = await restart(app.backgroundApi)
  // The same link works a second time because its proposal had no answer yet. After an answer it
  // would be refused as used.
  await backgroundApi.serviceWalletConnect.connectToDapp(link)
  await session

  const { serviceJournal } = backgroundApi
  // Taken before the spy replaces the method. Calling serviceJournal.pay inside the mock would
  // call the mock again without end.
  const pay = serviceJournal.pay.bind(serviceJournal)
  // Needs a first value, since TypeScript can't tell that the promise assigns it at once.
  let goOn = (): void => undefined
  const isOut = new Promise<void>((resolve) => (goOn = resolve))
  // Lets the payment go out but never returns, which holds the wallet between paying and answering
  // the site.
  vi.spyOn(serviceJournal, 'pay').mockImplementation(async (payment) => {
    await pay(payment)
    goOn()
    return new Promise(() => undefined)
  })
  const to = Wallet.createRandom().address
  const payment = { method: 'eth_sendTransaction', params: [{ from: app.address, to, value: '0x1' }] }
  const paid = site.request<string>(payment, testChain)
  // Without this wait the restart could come before the payment is out, and the test would show
  // nothing about paying twice.
  await isOut
  const last = await restart(backgroundApi)
  await last.backgroundApi.serviceWalletConnect.resumeSessions()
  // Looks up the transaction and not its receipt, so no block has to be mined.
  expect((await chain.node.getTransaction(await paid))?.to).toBe(to)
  // The site got its transaction from the restarted wallet without a page being opened.
  expect(last.opened).toEqual([])
  await last.backgroundApi.servicePassword.setPasswordSetStatus(false)
})

it('asks one question for a link, under whatever names the site goes', async () => {
  const app = await openWallet()
  app.user.onPage = () => undefined
  const { site, link, session } = await propose({ eip155: ethereum })
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  await vi.waitFor(() => expect(app.opened).toHaveLength(1))
  const { client = expect.fail() } = site
  // The first run of 64 hex digits in a link is the pairing topic; the symmetric key, of the same
  // length, comes later.
  const [pairingTopic] = /[\da-f]{64}/.exec(link) ?? []
  // The client reuses a pairing only if it is active. Otherwise connect would make a new one, and
  // the second proposal would not come by the same link.
  await client.core.pairing.activate({ topic: pairingTopic ?? '' })
  client.metadata.url = 'https://other.example'
  const { approval } = await client.connect({ pairingTopic, optionalNamespaces: { eip155: ethereum } })
  // Refused while the first page is still open, so the changed address of the site gets it no
  // second question.
  await expect(approval()).rejects.toMatchObject({ code: 5000 })
  // Closing the page counts as a refusal, which settles the first proposal and uses up the link.
  app.close(app.opened[0])
  await expect(session).rejects.toMatchObject({ code: 5000 })
  await expect(app.backgroundApi.serviceWalletConnect.connectToDapp(link)).rejects.toThrow('used already')
  expect(app.opened).toHaveLength(1)
})

it('ends a link whose site stays silent', async () => {
  const app = await openWallet()
  const { site } = await propose({ eip155: ethereum })
  const { pairing } = site.client?.core ?? expect.fail()
  // Makes a link without sending a proposal over it.
  const { uri, topic } = await pairing.create()
  // Only these two are faked, and they move on with real time, so that work between wallet and
  // relay which needs timers doesn't stall.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  const { serviceWalletConnect } = app.backgroundApi
  // The expectation is attached before the clock is moved, so the rejection has a handler when it
  // comes.
  const connecting = expect(serviceWalletConnect.connectToDapp(uri)).rejects.toThrow('doesn’t answer')
  const readCore = () => serviceWalletConnect.walletSide.web3Wallet?.core
  // Waits until the wallet listens on the link's topic. Moving the clock sooner could miss a timer
  // that isn't set yet.
  await vi.waitFor(() => expect(readCore()?.relayer.subscriber.topics).toContain(topic))
  await vi.advanceTimersByTimeAsync(10_000)
  await connecting
  // The failed link must not stay behind as a pairing.
  await vi.waitFor(() => expect(readCore()?.pairing.getPairings()).toEqual([]))
})

it('connects once for all that it has to say', async () => {
  const app = await openWallet()
  const { site, link, session } = await propose({ eip155: ethereum })
  const { serviceWalletConnect } = app.backgroundApi
  await serviceWalletConnect.connectToDapp(link)
  const { topic = '' } = (await session) ?? {}
  const heard = vi.fn<(accounts: unknown) => void>()
  site.on('accountsChanged', heard)
  const { core } = serviceWalletConnect.walletSide.web3Wallet ?? expect.fail()
  // With the connection closed, both messages below need a new one at the same moment. The spy is
  // set after this, so earlier signatures don't count.
  await core.relayer.transportClose()
  // For each connection.
  const signs = vi.spyOn(core.crypto, 'signJWT')
  const addresses = [Wallet.createRandom().address, Wallet.createRandom().address]
  const tell = (address: string) =>
    serviceWalletConnect.emitAccountsChangedEvent({ topic, chainId: testChain, address })
  await Promise.all(addresses.map(tell))
  await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(2))
  // Two messages were heard but one token was signed, so they shared a connection.
  expect(signs).toHaveBeenCalledTimes(1)
})

it('keeps no key in the clear', async () => {
  const app = await openWallet()
  const { link, session } = await propose({ eip155: ethereum })
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  await session
  const keys = [
    ...(app.backgroundApi.serviceWalletConnect.walletSide.web3Wallet?.core.crypto.keychain.keychain ?? []),
  ]
  // The link's, the session's and the client's own, at least.
  expect(keys.length).toBeGreaterThanOrEqual(3)
  const stored = JSON.stringify(
    await platform.keyValueStorage.multiGet(await platform.keyValueStorage.getAllKeys()),
  )
  // Shows that session data really is in the store. Without it, the search for keys below would
  // also pass on an empty one.
  expect(stored).toContain('A site')
  for (const [, key] of keys) expect(stored).not.toContain(key)
})

it('connects a site that requires more than the wallet does, which refuses that alone', async () => {
  const app = await openWallet()
  const { site, link, session } = await proposeSession({
    relayUrl: relay.url,
    url,
    isOlder: true,
    optionalNamespaces: {
      eip155: {
        chains: [testChain],
        methods: ['eth_sendTransaction', 'eth_signTransaction', 'personal_sign', 'wallet_revokePermissions'],
        events: ['accountsChanged', 'chainChanged', 'connect', 'disconnect'],
      },
    },
  })
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  await session
  const payment = { from: app.address, to: app.address, value: '0x1' }
  for (const [method, params] of [
    ['eth_signTransaction', [payment]],
    ['wallet_revokePermissions', [{ eth_accounts: {} }]],
  ] as const) {
    // The refusal is for the single request; the signature afterwards shows that the session goes
    // on.
    await expect(site.request({ method, params: [...params] }, testChain)).rejects.toMatchObject({
      code: -32004,
    })
  }
  const message = { method: 'personal_sign', params: ['0x4869', app.address] }
  expect(verifyMessage('Hi', await site.request<string>(message, testChain))).toBe(app.address)
  // One page for the connection and one for the signature. The two refused methods opened none.
  expect(app.opened).toHaveLength(2)
})

it('refuses a site that the wallet has nothing for', async () => {
  const app = await openWallet()
  const { link, session } = await propose({ solana })
  // This resolves although the proposal is refused; the refusal shows in the site's promise, with
  // the code for unsupported chains, and no page opens.
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  await expect(session).rejects.toMatchObject({ code: 5100 })
  expect(app.opened).toEqual([])
})

it('tells a site what the user changes and refuses, and that the session is over', async () => {
  const app = await openWallet()
  const { site, link, session } = await propose({ eip155: ethereum })
  const { serviceDApp, serviceWalletConnect } = app.backgroundApi
  await serviceWalletConnect.connectToDapp(link)
  await session
  await expect(serviceWalletConnect.connectToDapp(link)).rejects.toThrow('used already')

  app.user.onPage = app.close
  const message = { method: 'personal_sign', params: ['0x4869', app.address] }
  await expect(site.request(message, testChain)).rejects.toMatchObject({ code: 4001 })
  app.user.onPage = () => undefined
  const late = site.request(message, testChain)
  // Nothing awaits this request, and its rejection would otherwise count as unhandled and fail the
  // run.
  late.catch(() => undefined)
  // The third page, after those for the connection and the refused signature. It is left open so
  // that the request can expire under it.
  await vi.waitFor(() => expect(app.opened).toHaveLength(3))
  const { web3Wallet } = serviceWalletConnect.walletSide
  const [{ id }] = web3Wallet?.getPendingSessionRequests() ?? []
  // Sent by hand, with the id of the pending request, to spare the test the wait for a real
  // expiry.
  web3Wallet?.events.emit('session_request_expire', { id })
  // Nothing is signed for a site that waits no more.
  await expect(app.approve(app.opened[2])).rejects.toThrow()

  await vi.waitFor(async () => expect(await readConnections(app.backgroundApi)).toHaveProperty([url]))
  const heard = vi.fn<(event: unknown) => void>()
  site.on('accountsChanged', heard)
  site.on('chainChanged', heard)
  const address = Wallet.createRandom().address
  const updatedAccountInfo = { ...app.connection, address, networkId: 'evm--1' }
  const change = {
    origin: url,
    accountSelectorNum: 1000,
    updatedAccountInfo,
    storageType: 'walletConnect' as const,
  }
  await serviceDApp.changeConnectedAccount(change)
  // The two events may come in either order. Each entry is a call's list of arguments:
  // accountsChanged passes a list with the address, chainChanged passes "1", from evm--1.
  await vi.waitFor(() => expect(heard.mock.calls).toEqual(expect.arrayContaining([[[address]], ['1']])))
  const { relayer } = web3Wallet?.core ?? expect.fail()
  // Fails one message, so the site doesn't learn of the next change. The wallet must then keep the
  // account before it, as the stored record below confirms.
  vi.spyOn(relayer, 'publish').mockRejectedValueOnce(new Error('silent'))
  const unsent = { ...updatedAccountInfo, address: Wallet.createRandom().address }
  const unheard = serviceDApp.changeConnectedAccount({ ...change, updatedAccountInfo: unsent })
  await expect(unheard).rejects.toThrow('can’t be reached')
  // It may still ask of the network that the user has left.
  const balance = { method: 'eth_getBalance', params: [app.address, 'latest'] }
  expect(Number(await site.request(balance, testChain))).toBeGreaterThan(0)
  const isOnFirst = { connectionMap: { 1000: { networkId: 'evm--1', address } } }
  expect(await readConnections(app.backgroundApi)).toMatchObject({ [url]: isOnFirst })

  // The list has to come from the stored connections even if the sessions can't be read. The
  // second call, with sessions readable, must not list the site twice.
  vi.spyOn(serviceWalletConnect, 'getActiveSessions').mockRejectedValueOnce(new Error('unreadable'))
  expect(await serviceDApp.getAllConnectedList()).toMatchObject([
    { origin: url, storageType: 'walletConnect' },
  ])
  expect(await serviceDApp.getAllConnectedList()).toHaveLength(1)

  const ended = new Promise((resolve) => site.once('session_delete', resolve))
  // The user's disconnect succeeds though the site can't be told. Resuming later finds the session
  // without a connection and ends it, which the site then hears.
  vi.spyOn(serviceWalletConnect, 'walletConnectDisconnect').mockRejectedValueOnce(new Error('offline'))
  await serviceDApp.disconnectWebsite({ origin: url, storageType: 'walletConnect' })
  // As with the next start.
  await serviceWalletConnect.resumeSessions()
  await ended
})

it('agrees with a site again after a change that the wallet was closed in', async () => {
  const app = await openWallet()
  const { site, link, session } = await propose({ eip155: ethereum })
  const { serviceDApp, serviceWalletConnect } = app.backgroundApi
  await serviceWalletConnect.connectToDapp(link)
  await session
  await vi.waitFor(async () => expect(await readConnections(app.backgroundApi)).toHaveProperty([url]))
  const { relayer } = serviceWalletConnect.walletSide.web3Wallet?.core ?? expect.fail()
  const publish = relayer.publish.bind(relayer)
  // The message reaches the site, but the wallet never learns that it did. This leaves the site
  // with the new address and the wallet without a finished change.
  vi.spyOn(relayer, 'publish').mockImplementationOnce(async (...message) => {
    await publish(...message)
    return new Promise(() => undefined)
  })
  const { address } = Wallet.createRandom()
  // Not awaited, because the publish that it depends on doesn't return.
  void serviceDApp.changeConnectedAccount({
    origin: url,
    accountSelectorNum: 1000,
    updatedAccountInfo: { ...app.connection, address },
    storageType: 'walletConnect',
  })
  const readAccounts = () => site.session?.namespaces.eip155.accounts
  await vi.waitFor(() => expect(readAccounts()).toContain(`${testChain}:${address}`))
  await stopWallet(app.backgroundApi)

  const restarted = await app.startApp()
  setRelay(restarted)
  await restarted.serviceWalletConnect.resumeSessions()
  // The stored account wins: resuming moves the site back from the address that it was told to the
  // one that the wallet has on record.
  await vi.waitFor(() => expect(readAccounts()).toContain(`${testChain}:${app.address}`), 10_000)
  expect(await readConnections(restarted)).toMatchObject({
    [url]: { connectionMap: { 1000: { address: app.address } } },
  })
})

it('takes a site off a network that the user deletes', async () => {
  const app = await openWallet()
  const { site, link, session } = await propose({ eip155: ethereum })
  const { serviceCustomRpc, serviceDApp, serviceNetwork, serviceWalletConnect } = app.backgroundApi
  await serviceWalletConnect.connectToDapp(link)
  await session
  await vi.waitFor(async () => expect(await readConnections(app.backgroundApi)).toHaveProperty([url]))
  const known = await serviceNetwork.getNetwork({ networkId: FALLBACK_NETWORK_ID })
  // A copy of a known network under its own id and chain id, so that it can be deleted without
  // touching the original.
  const networkInfo = { ...known, id: 'evm--900', chainId: '900', name: 'Mine' }
  await serviceCustomRpc.upsertCustomNetworkInfo({ networkInfo, rpcUrl: 'https://node.example' })
  await serviceDApp.changeConnectedAccount({
    origin: url,
    accountSelectorNum: 1000,
    updatedAccountInfo: { ...app.connection, networkId: networkInfo.id },
    storageType: 'walletConnect',
  })
  const heard = vi.fn<(event: unknown) => void>()
  site.on('chainChanged', heard)
  await vi.waitFor(() => expect(heard).toHaveBeenLastCalledWith('900'))

  await serviceCustomRpc.deleteCustomNetwork({ networkId: networkInfo.id })
  // Deleting the network moves the site to the fallback network, and the site hears that chain's
  // id.
  await vi.waitFor(() => expect(heard).toHaveBeenLastCalledWith(known.chainId))
  expect(await readConnections(app.backgroundApi)).toMatchObject({
    [url]: { connectionMap: { 1000: { networkId: FALLBACK_NETWORK_ID } } },
  })
})

it('ends a session with the account that it had', async () => {
  const app = await openWallet()
  const { site, link, session } = await propose({ eip155: ethereum })
  const { serviceAccount, serviceWalletConnect } = app.backgroundApi
  await serviceWalletConnect.connectToDapp(link)
  await session
  await vi.waitFor(async () => expect(await readConnections(app.backgroundApi)).toHaveProperty([url]))
  // Listens before the account is removed, so that the end of the session can't be missed.
  const ended = new Promise((resolve) => site.once('session_delete', resolve))
  await serviceAccount.removeAccount({ account: await serviceAccount.getAccount(app.account) })
  await ended
})
