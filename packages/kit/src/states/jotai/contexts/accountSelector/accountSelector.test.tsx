/*
 * Runs the account selector against the background services and their storage, with stubs just
 * where a device, a server or a failure is needed. `openApp` mounts the roots that own the stores
 * and run the effects; `openPage` then mounts a mirror of one scene and returns what its first
 * slot shows. Tests act through the actions, the services or stored data, and wait until the pages
 * agree. The wallet hd-1 with its accounts hd-1--0 and hd-1--1 is made once and shared, so the
 * order of the tests and their own tidying up matter.
 */
import { HDKey } from '@scure/bip32'
import { act, cleanup, configure, render, renderHook, screen, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { IntlProvider } from 'react-intl'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ENetworkStatus } from '@shared/enums/networkStatus'
import { EPasswordMode } from '@shared/enums/password'
import {
  FirmwareVersionTooLow,
  KelvraError,
  KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet,
} from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { en } from '@shared/locale/en'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { jotaiContextStore } from '../../jotaiContextStore'
import { JotaiContextRootProviders } from '../../JotaiContextRootProviders'
import { autoSelectNextAccount } from './actions/autoSelectNextAccount'
import {
  AccountSelectorProviderMirror,
  accountSelectorStorageReadyAtom,
  AccountSelectorStorageReady,
  selectedAccountsAtom,
  useAccountSelectorActions,
  useActiveAccount,
  useSelectedAccount,
  type AccountSelectorAvailableNetworks,
} from '.'

const { home, swap, discover } = EAccountSelectorSceneName
const { eth, lightning, near, polygon, fevm, zodoradaz, localtest } = presetNetworksMap
const { serviceAccount, serviceNetwork, servicePassword, simpleDb, backgroundApi } = backgroundApiProxy

const encode = (text: string) => servicePassword.encodeSensitiveText({ text })
const watched = '0x8ba1f109551bD432803012645Ac136ddd64DBA72'

// The chain's code is loaded for the first account.
configure({ asyncUtilTimeout: 25_000 })

beforeAll(async () => {
  // All preset networks are there, and no server is asked.
  backgroundApi.serviceCustomRpc.isLocalStart = false
  // Set once for the whole run; a later test takes hold of this same mock and makes it fail once.
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  // The password comes before the wallet. The second account is added by hand, so that tests can
  // switch between index 0 and index 1.
  await servicePassword.setPassword(await encode('123456'), EPasswordMode.PASSCODE)
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { wallet } = await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  await serviceAccount.addIndexedAccount({ walletId: wallet.id, indexes: [1] })
})

afterEach(async () => {
  // Unmounts before clearing, so that no mounted selector is left to work on the cleared choices.
  // Wallets are not touched here, which is why tests that make one also remove it.
  cleanup()
  await simpleDb.accountSelector.clearRawData()
})

type Scene = { sceneName: EAccountSelectorSceneName; sceneUrl?: string }

/** What a page sees of the first slot of a scene. */
async function openPage(scene: Scene, availableNetworks?: AccountSelectorAvailableNetworks) {
  const { result } = renderHook(
    () => ({
      actions: useAccountSelectorActions().current,
      createAddress: useAccountSelectorCreateAddress().createAddress,
      active: useActiveAccount({ num: 0 }).activeAccount,
      choice: useSelectedAccount({ num: 0 }).selectedAccount,
    }),
    {
      // A mirror doesn't own the store or load anything into it, so `openApp` has to come first;
      // without it the wait below would run out.
      wrapper: ({ children }: { children: ReactNode }) => (
        <AccountSelectorProviderMirror
          config={scene}
          enabledNum={[0]}
          availableNetworksMap={availableNetworks && { 0: availableNetworks }}
        >
          {children}
        </AccountSelectorProviderMirror>
      ),
    },
  )
  // A page is ready when its wallet is loaded and a network is chosen. Tests can then act at once
  // without racing the first load.
  await waitFor(() => expect(result.current.active.wallet && result.current.choice.networkId).toBeTruthy())
  return result
}

const openApp = () => render(<JotaiContextRootProviders />)

it('makes a wallet, selects it and tells how far it is', async () => {
  const steps: string[] = []
  // Listens before anything is made, so that the first step is not missed.
  appEventBus.on(EAppEventBusNames.FinalizeWalletSetupStep, ({ step }) => steps.push(step))
  openApp()
  const page = await openPage({ sceneName: home })
  const phrase = 'test test test test test test test test test test test junk'
  await act(async () => {
    await page.current.actions.createHDWallet({ mnemonic: await encode(phrase) })
  })
  // Compared without regard to case, since capitals in such an address are just a checksum.
  await waitFor(() => expect(page.current.active.account?.address).toMatch(/^0xf39F/i))
  // The new wallet is selected without a call of its own: the page moves from hd-1 to hd-2.
  expect(page.current.active).toMatchObject({ network: { id: FALLBACK_NETWORK_ID }, wallet: { id: 'hd-2' } })
  expect(steps).toEqual(['CreatingWallet', 'GeneratingAccounts', 'EncryptingData', 'Ready'])
  await serviceAccount.removeWallet({ walletId: 'hd-2' })
  // Not left without an account.
  await waitFor(() => expect(page.current.active.indexedAccount?.id).toBe('hd-1--0'))
})

it('names a network that fails, and gives the account its addresses on the others', async () => {
  const toasts: unknown[] = []
  appEventBus.on(EAppEventBusNames.ShowToast, ({ title, message }) => toasts.push([title, message]))
  openApp()
  const page = await openPage({ sceneName: home })
  // Just the first call is refused. Lightning stands first in `customNetworks`, so it takes the
  // failure and near goes through.
  const refused = vi
    .spyOn(backgroundApi.serviceAccount, 'prepareHdOrHwAccounts')
    .mockRejectedValueOnce(new KelvraError('No connection'))
  const indexedAccountId = 'hd-1--1'
  const account = { walletId: 'hd-1', networkId: zodoradaz.id, indexedAccountId, deriveType: 'default' }
  const customNetworks = [lightning, near].map(({ id: networkId }) => ({ networkId, deriveType: 'default' }))
  await act(() => page.current.createAddress({ num: 0, account, customNetworks }))
  await waitFor(() => expect(toasts).toEqual([[expect.stringContaining(lightning.name), 'No connection']]))
  const { accounts } = await backgroundApi.localDb.getAllAccounts()
  // `toMatchObject` also compares the length of a list, so near's account must be the one account
  // here; the network named in `account` gets none.
  expect(accounts.filter((one) => one.indexedAccountId === indexedAccountId)).toMatchObject([
    { impl: near.impl },
  ])
  refused.mockRestore()
})

it('tells that a device is too old only for the network that the user is on', async () => {
  const titles: unknown[] = []
  appEventBus.on(EAppEventBusNames.ShowToast, ({ title }) => titles.push(title))
  openApp()
  const page = await openPage({ sceneName: home })
  const { actions } = page.current
  await act(() => actions.updateSelectedAccountNetwork({ num: 0, networkId: near.id }))
  // Every call is refused this time, so several networks fail at once. More than one failed
  // account but a single toast, for near, shows that the others stay quiet.
  const refused = vi
    .spyOn(backgroundApi.serviceAccount, 'prepareHdOrHwAccounts')
    .mockRejectedValue(new FirmwareVersionTooLow())
  const wallet = await serviceAccount.getWallet({ walletId: 'hd-1' })
  const indexedAccount = await serviceAccount.getIndexedAccount({ id: 'hd-1--1' })
  const { failedAccounts } = await act(() => actions.addDefaultNetworkAccounts({ wallet, indexedAccount }))
  expect(failedAccounts.length).toBeGreaterThan(1)
  await waitFor(() => expect(titles).toEqual([expect.stringContaining(near.name)]))
  refused.mockRestore()
})

it('makes the wallet of an air-gap device, and leaves a network that such devices don’t know', async () => {
  openApp()
  const page = await openPage({ sceneName: home })
  const { actions } = page.current
  // Starts on near, for which the export below holds no key, so that the slot has to leave it.
  await act(() => actions.updateSelectedAccountNetwork({ num: 0, networkId: near.id }))
  const path = "m/44'/60'/0'"
  // An extended public key is enough to derive the unhardened addresses below its path, so the
  // wallet can be made without a private key.
  const { publicExtendedKey } = HDKey.fromMasterSeed(new Uint8Array(32)).derive(path)
  const qrDevice = { deviceId: 'device', name: 'My signer', xfp: '00000001' }
  const exported = { qrDevice, airGapAccounts: [{ path, extendedPublicKey: publicExtendedKey }] }
  const hidden = { ...exported, qrDevice: { ...qrDevice, isHiddenWallet: true } }
  // Has to be tried before the standard wallet exists, as its absence is what makes the call fail.
  await expect(actions.createQrWalletWithFinalizeSteps(hidden)).rejects.toThrow(
    KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet,
  )
  await act(() => actions.createQrWalletWithFinalizeSteps({ ...exported, isOnboarding: true }))
  // Read without waiting: when the action resolves, the slot has already moved from near to
  // zodoradaz.
  expect(page.current.choice).toMatchObject({ networkId: zodoradaz.id, deriveType: 'default' })
  await waitFor(() => expect(page.current.active.wallet).toMatchObject({ name: 'My signer' }))
  // The wallet being removed is the one in use, so the slot has to fall back to the first account
  // of hd-1.
  await serviceAccount.removeWallet({ walletId: page.current.choice.walletId ?? '' })
  await waitFor(() => expect(page.current.active.indexedAccount?.id).toBe('hd-1--0'))
})

it('knows a hidden wallet by its own passphrase, not by its device', async () => {
  const { serviceHardware } = backgroundApi
  const device = { connectId: 'usb', name: 'My device', deviceType: 'tarnel', deviceId: 'raw' }
  const features = { device_id: 'raw', label: 'Safe', passphrase_protection: true }
  // Answered in turn, one for each time the device is asked. The third hidden wallet gets the
  // state of the first again, so those two must count as one wallet.
  const passphraseStates = ['one', 'mistyped', 'one']
  // Bound before the spy below replaces the method; otherwise the mock would call itself for keys
  // that it passes on.
  const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
  const spies = [
    vi.spyOn(serviceHardware, 'getFeatures').mockResolvedValue(features),
    vi.spyOn(serviceHardware, 'getCompatibleConnectId').mockResolvedValue('usb'),
    vi.spyOn(serviceHardware, 'buildHwWalletXfp').mockResolvedValue(undefined),
    vi.spyOn(serviceHardware, 'getEvmAddressByStandardWallet').mockResolvedValue(watched),
    vi
      .spyOn(serviceHardware, 'getPassphraseState')
      .mockImplementation(async () => passphraseStates.shift() ?? ''),
    vi
      .spyOn(backgroundApiProxy, 'callBackground')
      .mockImplementation(async (key, ...args) =>
        key === 'serviceBatchCreateAccount.addDefaultNetworkAccounts'
          ? { addedAccounts: [], failedAccounts: [] }
          : ask(key, ...args),
      ),
  ]
  openApp()
  const { actions } = (await openPage({ sceneName: home })).current
  const { createHWWalletWithHidden: addHidden, createHWWalletWithoutHidden: addStandard } = actions
  const created = []
  // One after the other, since the queue of states and the wallets already there decide each
  // result.
  for (const add of [addHidden, addHidden, addHidden, addStandard, addStandard]) {
    created.push(await act(() => add({ device, features })))
  }
  // The first two states are new, the third repeats the first and overrides it. The standard
  // wallet is new at its first turn, although hidden ones of the same device exist, and overrides
  // itself at the second.
  expect(created.map(({ isOverrideWallet }) => Boolean(isOverrideWallet))).toEqual([
    false,
    false,
    true,
    false,
    true,
  ])
  await serviceAccount.removeWallet({ walletId: created[0].wallet.id })
  for (const spy of spies) spy.mockRestore()
})

it('knows at once that the device of the open wallet was reset or restored', async () => {
  openApp()
  const page = await openPage({ sceneName: home })
  // Both directions must reach the open page without a new selection. It ends on false, so that
  // later tests find hd-1 usable.
  for (const isReset of [true, false]) {
    await serviceAccount.updateWalletsDeprecatedState({ willUpdateDeprecateMap: { 'hd-1': isReset } })
    await waitFor(() => expect(page.current.active.wallet?.deprecated).toBe(isReset))
  }
})

it('has one choice in all pages of a scene, and in the scenes that go together', async () => {
  openApp()
  const [page, other] = [await openPage({ sceneName: home }), await openPage({ sceneName: home })]
  const swapPage = await openPage({ sceneName: swap })
  const site = await openPage({ sceneName: discover, sceneUrl: 'https://a.example' })
  const indexedAccount = await serviceAccount.getIndexedAccount({ id: 'hd-1--1' })
  await act(() =>
    page.current.actions.confirmAccountSelect({ num: 0, indexedAccount, forceSelectToNetworkId: polygon.id }),
  )
  // Read without waiting, because both pages use one store. The swap page below has a store of its
  // own and learns of the choice by an event, so it needs `waitFor`.
  expect(other.current.choice).toMatchObject({ indexedAccountId: 'hd-1--1', networkId: polygon.id })
  await waitFor(() => expect(swapPage.current.choice).toMatchObject({ indexedAccountId: 'hd-1--1' }))
  // The site's scene is not linked to home, so it stays on the first account.
  expect(site.current.choice.indexedAccountId).toBe('hd-1--0')

  // Puts swap on another network than home, so that the check after the next choice can tell
  // whether the network travels along with the account.
  await act(() => swapPage.current.actions.updateSelectedAccountNetwork({ num: 0, networkId: eth.id }))
  const { accounts } = await serviceAccount.addWatchingAccount({ input: watched, networkId: eth.id })
  const [othersWalletAccount] = accounts
  const { confirmAccountSelect } = page.current.actions
  // Exactly one of the two accounts must be given; none and both are each refused.
  await expect(confirmAccountSelect({ num: 0 })).rejects.toThrow('can not be both undefined')
  const both = { num: 0, indexedAccount, othersWalletAccount }
  await expect(confirmAccountSelect(both)).rejects.toThrow('can not be both defined')

  await act(() => swapPage.current.actions.confirmAccountSelect({ num: 0, othersWalletAccount }))
  await waitFor(() => expect(page.current.active.account?.address).toMatch(new RegExp(watched, 'i')))
  // The watched account arrives from swap, but home stays on polygon although swap is on eth.
  expect(page.current.active).toMatchObject({ isOthersWallet: true, network: { id: polygon.id } })
  // Removes the account that both scenes are on, so home has to find another one by itself.
  await act(() => serviceAccount.removeAccount({ account: othersWalletAccount }))
  await waitFor(() => expect(page.current.active.indexedAccount?.id).toBe('hd-1--0'))

  // Also when one goes back to what it had before the other changed it.
  const turns = [
    { chooser: swapPage, index: 1 },
    { chooser: page, index: 0 },
    { chooser: swapPage, index: 1 },
  ]
  // In the third turn swap chooses index 1, as in the first, after home had gone to 0 in between.
  // A scene that skipped choices equal to its own last one would leave the two apart here.
  for (const { chooser, index } of turns) {
    const indexedAccountId = `hd-1--${index}`
    const chosen = await serviceAccount.getIndexedAccount({ id: indexedAccountId })
    await act(() => chooser.current.actions.confirmAccountSelect({ num: 0, indexedAccount: chosen }))
    for (const shown of [page, swapPage])
      await waitFor(() => expect(shown.current.choice).toMatchObject({ indexedAccountId }))
  }
})

it('gives who waits for a slot the account that is chosen by then', async () => {
  openApp()
  const { actions } = (await openPage({ sceneName: home })).current
  const indexedAccountId = 'hd-1--1'
  // Changes the choice in the middle of a reload, at the moment when the old one's wallet is read.
  // The inner call reaches the real method, since the replacement holds for one call.
  vi.spyOn(backgroundApi.localDb, 'getWalletSafe').mockImplementationOnce((query) => {
    void actions.updateSelectedAccount({ num: 0, builder: (choice) => ({ ...choice, indexedAccountId }) })
    return backgroundApi.localDb.getWalletSafe(query)
  })
  await act(async () => {
    await actions.reloadActiveAccount({ num: 0 })
    // Checked straight after the await: a reload must not resolve with the account that was chosen
    // when it began.
    expect(actions.getActiveAccount({ num: 0 }).indexedAccount?.id).toBe(indexedAccountId)
  })
})

it('moves a slot only off networks that it can not use', async () => {
  // Writes to storage directly, before the scene is opened, so the slot meets the network as a
  // stored choice. The type `old` must turn into `default` even where the network is kept.
  const choose = (networkId: string, scene: Scene = { sceneName: home }) =>
    simpleDb.accountSelector.saveSelectedAccount({
      ...scene,
      num: 0,
      selectedAccount: { walletId: 'hd-1', indexedAccountId: 'hd-1--0', networkId, deriveType: 'old' },
    })
  const expectNetwork = async (page: Awaited<ReturnType<typeof openPage>>, networkId: string) => {
    // Waiting for the network alone could pass too early, just before an effect moves the slot
    // away; hence the pause and the second look.
    await waitFor(() => expect(page.current.active.network?.id).toBe(networkId))
    // Whatever would move it has had its time.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)))
    expect(page.current.choice).toMatchObject({ networkId, deriveType: 'default' })
  }
  openApp()
  // Not offered, but the account works there.
  await choose(fevm.id)
  await expectNetwork(await openPage({ sceneName: home }), fevm.id)
  cleanup()
  openApp()
  // The user has removed it.
  await choose('evm--424242')
  await expectNetwork(await openPage({ sceneName: home }), FALLBACK_NETWORK_ID)

  const site = { sceneName: discover, sceneUrl: 'https://b.example' }
  await choose(fevm.id, site)
  const networkIds = [eth.id, polygon.id]
  // The stored fevm is not among the two networks allowed for the site, so the slot goes to the
  // given default, polygon, and not to the first in the list.
  await expectNetwork(await openPage(site, { networkIds, defaultNetworkId: polygon.id }), polygon.id)

  // Known and not offered, as while its node is turned off.
  const networkInfo = { ...eth, id: 'evm--900', status: ENetworkStatus.TRASH }
  await simpleDb.customNetwork.upsertCustomNetwork({ networkInfo })
  // Without this the list cached earlier could be used, which lacks the network just stored.
  serviceNetwork.clearAllNetworksCache()
  const connected = { ...site, sceneUrl: 'https://connected.example' }
  await choose(networkInfo.id, connected)
  const page = await openPage(connected, { networkIds: [eth.id, networkInfo.id] })
  await expectNetwork(page, networkInfo.id)
})

it('gives a site the account of the home page, on a network of its own', async () => {
  openApp()
  const page = await openPage({ sceneName: home })
  const site = await openPage({ sceneName: discover, sceneUrl: 'https://c.example' })
  // Site and home are put on different networks, polygon and zodoradaz, so that the result shows
  // which part was taken over.
  await act(() => site.current.actions.updateSelectedAccountNetwork({ num: 0, networkId: polygon.id }))
  const indexedAccount = await serviceAccount.getIndexedAccount({ id: 'hd-1--1' })
  const forceSelectToNetworkId = zodoradaz.id
  await act(() =>
    page.current.actions.confirmAccountSelect({ num: 0, indexedAccount, forceSelectToNetworkId }),
  )
  const sync = { from: { sceneName: home, sceneNum: 0 }, num: 0, withNetworkSync: true }
  await act(() => site.current.actions.syncFromScene(sync))
  // The account changes to that of home, while the network stays polygon even with
  // `withNetworkSync` set.
  expect(site.current.choice).toMatchObject({ indexedAccountId: 'hd-1--1', networkId: polygon.id })
})

it('takes the address type that is preferred on a network, never that of the last one', async () => {
  const preferred = { networkId: polygon.id, deriveType: 'ledger', eventEmitDisabled: true }
  // Stored before the app opens, for polygon alone, so eth has no preference of its own.
  await simpleDb.accountSelector.saveGlobalDeriveType(preferred)
  openApp()
  const page = await openPage({ sceneName: home })
  const types: (string | undefined)[] = []
  for (const networkId of [polygon.id, eth.id, polygon.id]) {
    await act(() => page.current.actions.updateSelectedAccountNetwork({ num: 0, networkId }))
    types.push(page.current.choice.deriveType)
  }
  // If the type were carried along with the slot, eth would show `ledger` in the middle.
  expect(types).toEqual(['ledger', 'default', 'ledger'])
  // Passing through eth must not store polygon's type as a preference there.
  expect(await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId: eth.id })).toBe('default')
})

it('offers to read the stored choices again, and saves nothing over them meanwhile', async () => {
  // `JSON.parse` gets a number past the type of `deriveType`. The choice also lacks a network, and
  // its account must come through all the same.
  const selectedAccount = JSON.parse('{"walletId":"hd-1","indexedAccountId":"hd-1--1","deriveType":7}')
  await simpleDb.accountSelector.saveSelectedAccount({ sceneName: home, num: 0, selectedAccount })
  const read = vi.spyOn(backgroundApi.simpleDb.accountSelector, 'getSelectedAccountsMap')
  const onFailure = vi.fn()
  process.on('unhandledRejection', onFailure)
  read.mockRejectedValueOnce(new Error('The disk is broken'))
  const Account = () => <>{useSelectedAccount({ num: 0 }).selectedAccount.indexedAccountId}</>
  // The failure view takes its texts from `useIntl`, so this tree needs the provider that the
  // other tests do without.
  render(
    <IntlProvider locale="en" messages={en}>
      <JotaiContextRootProviders />
      <AccountSelectorProviderMirror config={{ sceneName: home }} enabledNum={[0]}>
        <AccountSelectorStorageReady>
          <Account />
        </AccountSelectorStorageReady>
      </AccountSelectorProviderMirror>
    </IntlProvider>,
  )
  // The first read of the choices fails, so the button stands in place of the account.
  const retry = await screen.findByRole('button')
  expect(screen.queryByText('hd-1--1')).toBeNull()
  // Nor is there anything to show while nobody can say what the choice stands for.
  vi.spyOn(backgroundApi.localDb, 'getWalletSafe').mockRejectedValueOnce(new Error('The disk is broken'))
  // The second try gets past that read and fails at the wallet instead, which must lead back to
  // the same button.
  act(() => retry.click())
  const nextRetry = await screen.findByRole('button')
  act(() => nextRetry.click())
  // The third try shows the second account, as stored. Had a failed try saved a fallback choice,
  // that would be found here instead.
  expect(await screen.findByText('hd-1--1')).toBeTruthy()
  process.off('unhandledRejection', onFailure)
})

it('is on no network until a local server has said which there are', async () => {
  const { serviceCustomRpc, serviceNetwork: service } = backgroundApi
  const fetchNetworks = vi.mocked(serviceCustomRpc.fetchNetworkFromServer)
  // Forgets the calls of earlier tests, or the wait for a first call below would pass at once. One
  // failure is queued; after it the mock answers with an empty list again.
  fetchNetworks.mockClear().mockRejectedValueOnce(new Error('No answer'))
  serviceCustomRpc.isLocalStart = true
  service.clearAllNetworksCache()
  openApp()
  // Not awaited yet: the page isn't ready before a network is chosen, and none can be until the
  // steps below have run.
  const page = openPage({ sceneName: home })
  await waitFor(() => expect(fetchNetworks).toHaveBeenCalled())
  // The order counts: first the network is stored, then the cached list is dropped, and then the
  // event makes the selector look again.
  await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [localtest] })
  service.clearAllNetworksCache()
  act(() => appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined))
  expect((await page).current.choice.networkId).toBe(localtest.id)
})

it('finds an account for a slot whose network changes meanwhile', async () => {
  const accountSelectorInfo = { sceneName: home, enabledNum: [0] }
  const data = { storeName: EJotaiContextStoreNames.accountSelector, accountSelectorInfo }
  // No root is mounted here, so no effect interferes. The test makes the store, marks it as loaded
  // and removes it at the end, all by hand.
  const { get, set } = jotaiContextStore.createStore(data)
  set(accountSelectorStorageReadyAtom(), true)
  // Started but not awaited, so that the network can be set while the search is under way.
  const selecting = autoSelectNextAccount(get, set, { num: 0, sceneName: home })
  set(selectedAccountsAtom(), { 0: { networkId: eth.id } })
  await selecting
  // Both must survive: the network set meanwhile and the account found by the search. Writing back
  // a copy of the slot from the start would drop the network.
  expect(get(selectedAccountsAtom())[0]).toMatchObject({ networkId: eth.id, indexedAccountId: 'hd-1--0' })
  jotaiContextStore.removeStore(data)
})
