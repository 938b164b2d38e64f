/*
 * Drives the site connections of a whole test background. The tests add accounts to an HD wallet,
 * connect one site to some of them, let the user, the site or the network list change something,
 * and then look at the stored slots, the answers to the site or the messages sent. The wallet and
 * its helpers are built anew before each test and shared through one variable. Part of the work
 * goes on after a call has returned, so several checks poll for their result instead of reading it
 * once.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EAlignPrimaryAccountMode } from '@shared/enums/alignPrimaryAccountMode'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { settingsPersistAtom } from '../../states/atoms'
import { createTestBackground } from '../../testing/createTestBackground'
import { wellKnownPhrase } from '../../testing/createWalletTestSet'

const origin = 'https://site.example'
const { btc, tbtc, eth, polygon, cosmoshub, osmosis } = presetNetworksMap
/**
 * Saving and updating a connection both need this pair. The const assertion keeps storageType a
 * literal, where a plain string would not fit the storage type.
 */
const site = { origin, storageType: 'injectedProvider' } as const

async function createWallet() {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, serviceDApp, servicePassword, simpleDb } = backgroundApi
  const password = await encodeSensitiveTextAsync({ text: 'a first password' })
  await localDb.setPassword({ password })
  // Nobody is there to type a password, so the prompt answers with the one set above.
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  await servicePassword.setCachedPassword({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: wellKnownPhrase })
  const { wallet, indexedAccount } = await serviceAccount.createHDWallet({ mnemonic })

  // Adds the account at one index of the wallet and returns it in the shape that a connection slot
  // takes. Index 0 and index 1 on one network give two accounts with different indexed accounts,
  // which is how the tests get something to switch between.
  const addAccount = async ({ id: networkId, impl }: { id: string; impl: string }, index = 0) => {
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn({
      walletId: wallet.id,
      indexes: [index],
      networkId,
      deriveType: 'default',
    })
    // Loaded again for this network, because the address depends on it: the Cosmos Hub and Osmosis
    // accounts below share a key but not an address.
    const account = await serviceAccount.getAccount({ accountId: accounts[0].id, networkId })
    return {
      accountId: account.id,
      address: account.address,
      indexedAccountId: account.indexedAccountId,
      walletId: wallet.id,
      deriveType: 'default',
      networkId,
      networkImpl: impl,
    }
  }
  // The order of the arguments decides the slots: connect(a, b) puts a in slot 0 and b in slot 1.
  const connect = (...accountsInfo: Awaited<ReturnType<typeof addAccount>>[]) =>
    serviceDApp.saveConnectionSession({ ...site, accountsInfo })
  const read = () => simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin)
  return { backgroundApi, serviceDApp, simpleDb, indexedAccount, addAccount, connect, read }
}

let wallet: Awaited<ReturnType<typeof createWallet>>
beforeEach(async () => {
  wallet = await createWallet()
})
afterEach(async () => {
  vi.restoreAllMocks()
  // The settings atom is imported, not made by createWallet, so a mode set in one test would steer
  // the next.
  await settingsPersistAtom.set((settings) => ({ ...settings, alignPrimaryAccountMode: undefined }))
})

it.each([
  // One family, whose networks write the same key in their own ways.
  ['to another one of its family', cosmoshub, osmosis, 'cosmos', /^osmo1/],
  // Another family.
  ['to another family', btc, tbtc, 'btc', /^2/],
])('takes a site %s, with the address of that network', async (_, from, to, scope, address) => {
  const { serviceDApp, addAccount, connect, read } = wallet
  // The account on the new network has to exist before the switch, which otherwise fails with
  // "account not found".
  const [here, there] = [await addAccount(from), await addAccount(to)]
  await connect(here, await addAccount(eth))
  const change = { origin, scope, oldNetworkId: from.id, newNetworkId: to.id }
  await serviceDApp.switchConnectedNetwork(change)
  const [moved, untouched] = (await read()) ?? []
  // The address key comes after the spread and overrides the one from there. The slot is thus held
  // to the prefix of the new network, not just to whatever addAccount returned.
  expect(moved).toMatchObject({ ...there, num: 0, address: expect.stringMatching(address) })
  expect(untouched).toMatchObject({ networkId: eth.id, num: 1 })
  expect(await serviceDApp.getConnectedAccounts({ origin, scope })).toMatchObject([
    { account: { id: there.accountId } },
  ])
  // By now the site is no longer on oldNetworkId, but the unknown new network is what the switch
  // complains about.
  await expect(serviceDApp.switchConnectedNetwork({ ...change, newNetworkId: 'evm--0' })).rejects.toThrow(
    'Network not found',
  )
})

it('takes sites off a network that the user deletes', async () => {
  const { backgroundApi, addAccount, connect, read } = wallet
  const { serviceCustomRpc } = backgroundApi
  // Shares everything with Ethereum but its id, chain id and name, so an account of Ethereum can
  // stand in for one on it.
  const networkInfo = { ...eth, id: 'evm--900', chainId: '900', name: 'Mine' }
  await serviceCustomRpc.upsertCustomNetworkInfo({ networkInfo, rpcUrl: 'https://node.example' })
  const account = await addAccount(eth)
  await connect({ ...account, networkId: networkInfo.id })
  await serviceCustomRpc.deleteCustomNetwork({ networkId: networkInfo.id })
  // The site keeps its address and only lands on the fallback network; it is not disconnected.
  expect(await read()).toMatchObject([{ address: account.address, networkId: FALLBACK_NETWORK_ID }])
})

it('takes a site off its network with the account that the user has chosen meanwhile', async () => {
  const { backgroundApi, serviceDApp, addAccount, connect, read } = wallet
  const [first, second] = [await addAccount(polygon, 0), await addAccount(polygon, 1)]
  const customRpc = {
    networkId: polygon.id,
    rpc: 'https://node.example',
    enabled: true,
    isCustomNetwork: false,
  }
  backgroundApi.serviceCustomRpc.isLocalStart = true
  await backgroundApi.serviceCustomRpc.addCustomRpc({ customRpc })
  await connect(first)
  // Takes the site's turn for 100 ms and is not awaited, so the choice below is still waiting when
  // the deletion starts.
  void serviceDApp.changeInTurn(origin, () => wait(100))
  const change = { ...site, accountSelectorNum: 0, updatedAccountInfo: second }
  const choosing = serviceDApp.updateConnectionSession(change)
  // Begins while the slot still holds the first account. Were it to write back an account read at
  // this point, the choice would be lost. The slot has to end with the second account and the
  // fallback network, one change from each side.
  const deleting = backgroundApi.serviceCustomRpc.deleteCustomRpc({ customRpc })
  await Promise.all([choosing, deleting])
  expect(await read()).toMatchObject([{ accountId: second.accountId, networkId: FALLBACK_NETWORK_ID }])
})

it('takes sites along when a network’s only node is deleted, and not while it is turned off', async () => {
  const { backgroundApi, serviceDApp, addAccount, connect, read } = wallet
  const { serviceCustomRpc, simpleDb } = backgroundApi
  const accounts = [await addAccount(polygon), await addAccount(btc), await addAccount(eth)]
  serviceCustomRpc.isLocalStart = true
  // Of the three networks only Ethereum is stored as one that the server offers. Polygon and
  // Bitcoin are left to their custom nodes.
  await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [eth] })
  const nodes = [polygon, btc, eth].map(({ id: networkId }) => ({
    networkId,
    rpc: 'https://node.example',
    enabled: true,
    isCustomNetwork: false,
  }))
  for (const customRpc of nodes) await serviceCustomRpc.addCustomRpc({ customRpc })
  await connect(...accounts)
  const readNetworkIds = async () => (await read())?.map(({ networkId }) => networkId)
  for (const customRpc of nodes) {
    await serviceCustomRpc.updateCustomRpcEnabledStatus({ ...customRpc, enabled: false })
  }
  // Turning a node off moves no slot and removes none.
  expect(await readNetworkIds()).toEqual([polygon.id, btc.id, eth.id])
  expect(await serviceDApp.getConnectedNetworks({ origin, scope: 'btc' })).toMatchObject([{ id: btc.id }])
  // Or the browser would show another one above the site.
  const shown = await serviceDApp.findInjectedAccountByOrigin(origin)
  // Each slot has to find its own network among those it can switch to, although the node is off.
  // For a site that isn't found the expression is undefined, which fails the check too.
  expect(shown?.every(({ networkId = '', availableNetworkIds: ids }) => ids.includes(networkId))).toBe(true)
  // Three slots become two: Polygon's moves to the fallback network and Bitcoin's goes away.
  for (const customRpc of nodes) await serviceCustomRpc.deleteCustomRpc({ customRpc })
  // The server goes on answering for Ethereum. No other network has the address on Bitcoin.
  expect(await readNetworkIds()).toEqual([FALLBACK_NETWORK_ID, eth.id])
})

it('lets a site and the home screen follow each other, if the user wants that', async () => {
  const { serviceDApp, simpleDb, addAccount, connect, read } = wallet
  const [first, second] = [await addAccount(eth, 0), await addAccount(eth, 1)]
  const home = { sceneName: EAccountSelectorSceneName.home, num: 0 }
  const { walletId, deriveType, networkId, indexedAccountId } = second
  await settingsPersistAtom.set((settings) => ({
    ...settings,
    alignPrimaryAccountMode: EAlignPrimaryAccountMode.AlwaysUsePrimaryAccount,
  }))
  await connect(first)
  // The home screen is brought along beside the connecting, so its selection is polled.
  await vi.waitFor(async () => {
    const selected = await simpleDb.accountSelector.getSelectedAccount(home)
    expect(selected?.indexedAccountId).toBe(first.indexedAccountId)
  })
  // The selection can be stored before the alignment is over. Waiting for its end keeps it from
  // running into the change of the home screen that follows.
  await vi.waitFor(() => expect(serviceDApp.isAlignPrimaryAccountProcessing).toBe(false))

  const selectedAccount = { walletId, deriveType, networkId, indexedAccountId }
  // Now the other direction: the home screen goes to the second account, and a question from the
  // site brings its slot along. The read after it shows that the stored slot has changed, not just
  // the answer.
  await simpleDb.accountSelector.saveSelectedAccount({ ...home, selectedAccount })
  const accounts = await serviceDApp.getConnectedAccounts({ origin, scope: 'ethereum' })
  expect(accounts).toMatchObject([{ account: { id: second.accountId } }])
  expect(await read()).toMatchObject([{ num: 0, address: second.address }])

  // Sites ask all the time, also while the user chooses another account for them.
  const change = { ...site, accountSelectorNum: 0, updatedAccountInfo: first }
  // Back to the first account by changing the slot, then to the second by connecting anew. Neither
  // choice may be undone by the questions asked meanwhile, which align the slot with a home screen
  // that still shows the account before.
  for (const [choose, { address }] of [
    [() => serviceDApp.changeConnectedAccount(change), first],
    [() => connect(second), second],
  ] as const) {
    let isChosen = false
    const choosing = choose().finally(() => (isChosen = true))
    while (!isChosen) {
      await serviceDApp.getConnectedAccounts({ origin, scope: 'ethereum' })
      // Gives the event loop a turn between two questions. A loop that awaited nothing but settled
      // promises would stay in microtasks and could starve the choice of a timer that it waits
      // for.
      await new Promise(setImmediate)
    }
    await choosing
    expect(await read()).toMatchObject([{ num: 0, address }])
  }
})

it('tells a site’s open page what the user has chosen for it', async () => {
  const { backgroundApi, serviceDApp, addAccount, connect } = wallet
  const heard: unknown[] = []
  // Stands for an open page of the site: its send only records the data, in the order in which the
  // messages come.
  backgroundApi.sitePages.add({ origin, send: ({ data }) => heard.push(data) })
  await connect(await addAccount(eth))
  const onEthereum = expect.objectContaining({ params: { chainId: '0x1', networkVersion: '1' } })
  // Up to ten seconds, in place of the one second that waitFor allows by default.
  await vi.waitFor(() => expect(heard).toContainEqual(onEthereum), 10_000)
  // Another index and another network at once, so both the account message and the chain message
  // have something new to tell.
  const updatedAccountInfo = await addAccount(polygon, 1)
  await serviceDApp.changeConnectedAccount({ ...site, accountSelectorNum: 0, updatedAccountInfo })
  await vi.waitFor(() => {
    const params = { accounts: [updatedAccountInfo.address] }
    expect(heard).toContainEqual({ method: 'wallet_events_accountChanged', params })
    // 0x89 is 8 × 16 + 9 = 137, the chain id of Polygon in both notations.
    expect(heard).toContainEqual(
      expect.objectContaining({ params: { chainId: '0x89', networkVersion: '137' } }),
    )
  })
})

it('says when a site changes its network, and that it is over also when it fails', async () => {
  const { serviceDApp, addAccount, connect, read } = wallet
  const states: string[] = []
  // Records the network's name where the event carries one, else the bare state. A switch without
  // a name thus ends in "switched".
  const hear = ({ state, newNetwork }: { state: string; newNetwork?: string }) =>
    states.push(newNetwork ?? state)
  appEventBus.on(EAppEventBusNames.OnSwitchDAppNetwork, hear)
  await connect(await addAccount(btc))
  const change = { origin, scope: 'btc', oldNetworkId: btc.id, newNetworkId: tbtc.id }
  // The wallet has no account on tbtc yet, so the switch fails after it has been announced. The
  // end must be announced all the same, or a listener would go on showing a switch under way.
  await expect(serviceDApp.switchConnectedNetwork(change)).rejects.toThrow('account not found')
  expect(states).toEqual(['switching', 'switched'])
  expect(await read()).toMatchObject([{ networkId: btc.id }])
  await addAccount(tbtc)
  await serviceDApp.switchConnectedNetwork(change)
  await vi.waitFor(() => expect(states).toEqual(['switching', 'switched', 'switching', 'switched']))
  // The user is told what a site in front of them does.
  const back = { ...change, oldNetworkId: tbtc.id, newNetworkId: btc.id, checkIsSeen: () => true }
  await serviceDApp.switchConnectedNetwork(back)
  // The first four states belong to the two switches before. With checkIsSeen returning true, the
  // closing event names the new network.
  await vi.waitFor(() => expect(states.slice(4)).toEqual(['switching', btc.name]))
  // The bus is not made anew with the wallet, so this listener would go on hearing later tests.
  appEventBus.off(EAppEventBusNames.OnSwitchDAppNetwork, hear)
})

it('says to which account the browser can switch a site', async () => {
  const { serviceDApp, addAccount, connect } = wallet
  const [first, second] = [await addAccount(eth, 0), await addAccount(eth, 1)]
  const offer = { origin, indexedAccountId: second.indexedAccountId, deriveType: 'default' }
  const ask = (account: object) => serviceDApp.isSupportSwitchDAppConnectionAccount({ ...offer, ...account })
  const no = { supportSwitchConnectionAccount: false }
  // Before the site is connected, accountExist is false although the wallet does have the second
  // account.
  expect(await ask({})).toEqual({ ...no, accountExist: false })
  await connect(first)
  expect(await ask({})).toEqual({ supportSwitchConnectionAccount: true, accountExist: true })
  expect(await serviceDApp.getDappConnectNetworkAccount(offer)).toMatchObject({ id: second.accountId })
  // The account that is offered is already the connected one: it exists, but there is nothing to
  // switch. The accountId counts here, although the offer still carries the second
  // indexedAccountId.
  expect(await ask({ accountId: first.accountId })).toEqual({ ...no, accountExist: true })
  expect(await ask({ indexedAccountId: first.indexedAccountId })).toEqual({ ...no, accountExist: true })
  expect(await ask({ indexedAccountId: undefined })).toEqual({ ...no, accountExist: false })
  await connect(await addAccount(btc))
  // The site is on Bitcoin now, where the wallet has an account at index 0 only, while the offer
  // is for index 1.
  expect(await ask({})).toEqual({ ...no, accountExist: false })
})
