/*
 * Tests how sites get, change and keep their accounts, with the background services and local
 * database in use and the server calls replaced. One wallet with two Ethereum accounts is made for
 * all tests, while stored connections are cleared before each. Most tests open pages through the
 * modal navigator, act as the user would, and then read the database to see what the site was
 * given. Requests are started without waiting, since they settle only after the page is answered.
 */
import {
  act,
  cleanup,
  configure,
  fireEvent,
  render,
  renderHook,
  screen,
  waitFor,
} from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import { dappPagePauses } from '@background/services/dapp/requests/dappPageOpener'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { RootModalNavigator, rootNavigationRef, Toast } from '@components/index'
import { listPages } from '@kit/routes/pageTable'
import {
  AccountSelectorProviderMirror,
  useAccountSelectorActions,
} from '@kit/states/jotai/contexts/accountSelector'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EPasswordMode } from '@shared/enums/password'
import { wait } from '@shared/helpers/timingHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EDAppConnectionModal, EModalRoutes, ERootRoutes } from '@shared/routes'
import { ConnectedAccountFollower } from '@kit/components/SiteAccounts'
import { dappConnectionPages } from './pages'
import { SiteToolBar } from '@kit/views/Discovery/toolbar/HeaderRightToolBar'
import { renderPage, renderPages } from '@kit/testing/renderPage'

const { backgroundApi, serviceAccount, serviceDApp, servicePassword, simpleDb } = backgroundApiProxy
const { eth, polygon, btc } = presetNetworksMap
const origin = 'https://site.example'
const storageType = 'injectedProvider'
const encode = (text: string) => servicePassword.encodeSensitiveText({ text })

// The chain's code is loaded for the first account.
configure({ asyncUtilTimeout: 25_000 })

/**
 * Filled once and then shared: position 0 is the wallet's Account 1, position 1 its Account 2.
 */
const accounts: ConnectionAccountInfo[] = []

beforeAll(async () => {
  // All preset networks are there, and no server is asked.
  backgroundApi.serviceCustomRpc.isLocalStart = false
  // The server adds no networks to the preset ones. One test below undoes this and has to put it
  // back.
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  const password = await encode('123456')
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  // Answers password prompts at once with the password set above, so no test has to type it.
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  // A well-known BIP-39 test phrase, so the addresses are the same in every run.
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { wallet } = await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  // One after the other, so that the order in accounts follows the index.
  for (const index of [0, 1]) {
    const place = { walletId: wallet.id, networkId: eth.id, deriveType: 'default' }
    const added = await serviceAccount.addHDOrHWAccountsFn({ ...place, indexes: [index] })
    const { id: accountId } = added.accounts[0]
    const { address, indexedAccountId } = await serviceAccount.getAccount({ accountId, networkId: eth.id })
    accounts.push({ ...place, accountId, address, indexedAccountId, networkImpl: eth.impl })
  }
})
beforeEach(async () => {
  // Without these pauses a request opens its page right away.
  Object.assign(dappPagePauses, { beforeOpening: 0, betweenLooks: 0 })
  answerServerCalls(backgroundApi, {})
  // A connection left by an earlier test would make the site no longer new.
  await simpleDb.dappConnection.clearRawData()
})
// Takes down what the test has rendered, so the next one's queries don't find old buttons.
afterEach(cleanup)

/**
 * Writes straight to the database, as if the site had been connected earlier.
 */
const connect = (accountsInfo: ConnectionAccountInfo[]) =>
  simpleDb.dappConnection.upsertConnection({ origin, accountsInfo, storageType })
const readConnected = () => simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin)

/**
 * The pages come from the app's own table, so a request finds them by their usual routes.
 */
const modals = [{ name: EModalRoutes.DAppConnectionModal, children: listPages(dappConnectionPages) }]
const HomePage = () => <p>Home</p>
const Modals = () => <RootModalNavigator config={modals} />
const config = [
  { name: ERootRoutes.Main, component: HomePage, initialRoute: true },
  {
    name: ERootRoutes.Modal,
    component: Modals,
    type: 'modal' as const,
  },
]

/**
 * Belongs to another chain family than Ethereum. It isn't an account of the test wallet and serves
 * just as a stored entry that must survive.
 */
const ofBitcoin = {
  networkId: btc.id,
  networkImpl: btc.impl,
  accountId: 'btc',
  address: 'bc1',
  walletId: 'hd-1',
}

const renderSites = () => renderPages(config)

// The last column is the position in accounts that the page should offer: 0 means Account 1. In
// the third case the site already has Account 2, so the page must offer that one and not the
// first.
it.each<[site: string, before: () => ConnectionAccountInfo[], shown: number]>([
  ['that is new', () => [], 0],
  ['connected on another chain family', () => [ofBitcoin], 0],
  ['connected with another account', () => [ofBitcoin, accounts[1]], 1],
])('connects a site %s, and leaves its other accounts alone', async (_, listBefore, shown) => {
  const before = listBefore()
  if (before.length > 0) await connect(before)
  renderSites()
  const request = { origin, scope: 'ethereum', data: { method: 'eth_requestAccounts' } }
  // Awaiting this here would hang, because it settles only after the button below is pressed.
  const answered = backgroundApi.serviceDApp.openConnectionModal({ request })
  const button = await screen.findByRole('button', { name: 'Approve' })
  // The button is there before an account is ready, and a press while it is disabled would do
  // nothing.
  await waitFor(() => expect(button.getAttribute('aria-disabled')).toBeNull())
  screen.getByText(`Account ${shown + 1}`)
  fireEvent.click(button)
  await answered
  const { address } = accounts[shown]
  // The Bitcoin account holds slot 0 where there was one, so the Ethereum account belongs in slot
  // 1. A new site starts at 0.
  const num = before.length > 0 ? 1 : 0
  // Entries of the Ethereum family are left out, as the approved account takes their place. In the
  // third case [Bitcoin, Account 2] must come back as just those two.
  const others = before.filter(({ networkImpl }) => networkImpl !== eth.impl)
  expect(await readConnected()).toMatchObject([...others, { num, address, networkImpl: eth.impl }])
})

it('says that a chain needs a hardware wallet, and connects no other', async () => {
  renderSites()
  const request = { origin, scope: 'alephium', data: { method: 'enable' } }
  // The expectation is attached before Cancel is pressed, so the rejection is handled the moment
  // it comes.
  const answered = expect(backgroundApi.serviceDApp.openConnectionModal({ request })).rejects.toThrow()
  await screen.findByText('Alephium accounts can only be created with a hardware wallet')
  // By then any other request could be approved.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1500)))
  // Still disabled after the wait, so it isn't merely slow to become ready.
  expect(screen.getByRole('button', { name: 'Approve' }).getAttribute('aria-disabled')).toBe('true')
  expect(screen.queryByRole('button', { name: 'Create address' })).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))
  await answered
})

it('offers a site no account of another chain when the wallet lacks its own, as far as that is known', async () => {
  const { serviceCustomRpc, serviceNetwork } = backgroundApi
  // Brings back the fetch that beforeAll replaced. With the local start on and the cache cleared,
  // the networks have to be asked for again.
  vi.spyOn(serviceCustomRpc, 'fetchNetworkFromServer').mockRestore()
  serviceCustomRpc.isLocalStart = true
  serviceNetwork.clearAllNetworksCache()
  // Runs even if the test fails, since the tests after it count on the preset networks.
  onTestFinished(() => {
    serviceCustomRpc.isLocalStart = false
    vi.spyOn(serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
    serviceNetwork.clearAllNetworksCache()
  })
  renderSites()
  const request = { origin, scope: 'sui', data: { method: 'connect' } }
  // Records the refusal, so that the test can also check that it hasn't happened yet.
  const refused = vi.fn()
  const answered = backgroundApi.serviceDApp.openConnectionModal({ request }).catch(refused)
  // No server answer is set up at this point, so loading the networks fails. The page must offer a
  // retry and not claim that the chain is missing.
  const retry = await screen.findByRole('button', { name: 'Try again' })
  screen.getByRole('button', { name: 'Cancel' })
  expect(refused).not.toHaveBeenCalled()
  // Now the server answers, with Ethereum alone. The same request may now be told that Sui isn't
  // there.
  answerServerCalls(backgroundApi, { fetchNetworks: () => [eth] })
  fireEvent.click(retry)
  await screen.findByText('Your wallet doesn’t have Sui here')
  expect(screen.queryByRole('button', { name: 'Approve' })).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: 'Got it' }))
  await answered
  // The site hears of it after the user has closed the notice, and nothing is stored for it.
  expect(refused).toHaveBeenCalledWith(expect.objectContaining({ code: 4902 }))
  expect(await readConnected()).toBeNull()
})

it('gives a connected site what is chosen in its slot, but no network that the site has left', async () => {
  await connect([accounts[0]])
  // The spy lets calls through and counts how often a choice in the slot is sent on to the site.
  const change = vi.spyOn(backgroundApi.serviceDApp, 'updateConnectionSession')
  render(<JotaiContextRootProviders />)
  const { result } = renderHook(() => useAccountSelectorActions().current, {
    wrapper: ({ children }: { children: ReactNode }) => (
      <AccountSelectorProviderMirror
        config={{ sceneName: EAccountSelectorSceneName.discover, sceneUrl: origin }}
        enabledNum={[0]}
      >
        <ConnectedAccountFollower origin={origin} num={0} storageType={storageType} />
        {children}
      </AccountSelectorProviderMirror>
    ),
  })
  const actions = result.current
  await waitFor(() => expect(actions.getActiveAccount({ num: 0 }).account).toBeDefined())
  // Gives the follower time for anything it does at the start, before the choices are counted.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)))
  // Three quick choices: Account 2, Account 1, Account 2.
  for (const { indexedAccountId: id = '' } of [accounts[1], accounts[0], accounts[1]]) {
    const indexedAccount = await serviceAccount.getIndexedAccount({ id })
    await act(async () => actions.confirmAccountSelect({ num: 0, indexedAccount }))
  }
  await waitFor(async () => expect(await readConnected()).toMatchObject([{ address: accounts[1].address }]))
  // The choices in between aren't sent: three of them make one call.
  expect(change).toHaveBeenCalledOnce()

  const site = { origin, scope: 'ethereum', oldNetworkId: eth.id }
  // Here the site changes its network itself, and the slot has to follow.
  await act(() => serviceDApp.switchConnectedNetwork({ ...site, newNetworkId: polygon.id }))
  await waitFor(() => expect(actions.getActiveAccount({ num: 0 }).network?.id).toBe(polygon.id))
  // Leaves time for a late report from the slot, which would put the old network back.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)))
  expect(await readConnected()).toMatchObject([{ networkId: polygon.id }])

  // There and back, before the slot has told what it shows.
  await act(() =>
    serviceDApp.switchConnectedNetwork({ ...site, newNetworkId: eth.id, oldNetworkId: polygon.id }),
  )
  await waitFor(() => expect(actions.getActiveAccount({ num: 0 }).network?.id).toBe(eth.id))
  // Sent as soon as the slot shows Ethereum. If the slot still reported that network afterwards,
  // the site would lose Polygon.
  await act(() => serviceDApp.switchConnectedNetwork({ ...site, newNetworkId: polygon.id }))
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)))
  expect(await readConnected()).toMatchObject([{ networkId: polygon.id }])
  expect(actions.getActiveAccount({ num: 0 }).network?.id).toBe(polygon.id)
  // Still the one call from the choices above: following the site's own switches sends nothing
  // back.
  expect(change).toHaveBeenCalledOnce()

  // The slot shows what the site has, also after a choice that didn't reach it.
  change.mockRejectedValueOnce(new Error('offline'))
  const indexedAccount = await serviceAccount.getIndexedAccount({ id: accounts[0].indexedAccountId ?? '' })
  await act(async () => actions.confirmAccountSelect({ num: 0, indexedAccount }))
  // The second call is the one that fails, so the site keeps Account 2.
  await waitFor(() => expect(change).toHaveBeenCalledTimes(2))
  const { indexedAccountId } = accounts[1]
  // The slot must go back to Account 2, or it would show an account that the site doesn't see.
  await waitFor(() => expect(actions.getActiveAccount({ num: 0 }).indexedAccount?.id).toBe(indexedAccountId))
})

it('covers no page with notices of a site that goes through many networks', async () => {
  const shown = new Set<string>()
  // Keeps the titles of open notices in a set: showing one adds it, and its close removes it.
  const message = vi.spyOn(Toast, 'message').mockImplementation(({ title }) => {
    shown.add(title)
    return { close: () => void shown.delete(title) }
  })
  onTestFinished(() => message.mockRestore())
  renderPage(() => <SiteToolBar origin={origin} />)
  const change = (newNetwork: string) =>
    act(() => appEventBus.emit(EAppEventBusNames.OnSwitchDAppNetwork, { state: 'switched', newNetwork }))
  for (const name of ['One', 'Two', 'Three']) change(name)
  // Each new notice has to close the one before it; otherwise all three titles would be left.
  expect([...shown]).toEqual(['Network changed to Three'])
})

it('keeps the rows of connected sites in place, whatever the sites change', async () => {
  for (const name of ['one', 'two']) {
    await simpleDb.dappConnection.upsertConnection({
      origin: `https://${name}.example`,
      accountsInfo: [accounts[0]],
      storageType,
    })
    // Keeps the two writes apart in time, so that the second site is surely the newer one.
    await wait(2)
  }
  renderSites()
  const params = { screen: EDAppConnectionModal.ConnectionList } as const
  act(() =>
    rootNavigationRef.navigate(ERootRoutes.Modal, { screen: EModalRoutes.DAppConnectionModal, params }),
  )
  // Once this is shown the first load is done, and the places are fixed: two first, then one.
  await screen.findByText('one.example')
  // Makes the first site the newest. Sorted by that alone, it would move to the top.
  await simpleDb.dappConnection.updateConnectionAccountInfo({
    origin: 'https://one.example',
    storageType,
    accountSelectorNum: 0,
    updatedAccountInfo: accounts[1],
  })
  // The change went straight to the database, so the test itself tells the page to load again.
  act(() => appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined))
  // Account 2 appears only with the reloaded list. Reading the rows earlier would check the old
  // order and prove nothing.
  await screen.findByText(/Account 2/)
  const rows = screen.getAllByTestId('connected-site').map(({ textContent }) => textContent)
  expect(rows).toEqual([expect.stringContaining('two'), expect.stringContaining('one')])
})
