/*
 * Tests the account selector against the background services, with navigation and the network list
 * mocked. One HD wallet with two accounts is made once and shared by the tests, so addresses made
 * in one are still there in the next. `openWallet` stores a selection and renders the wallet's
 * details. The tests then press what is on screen and check the stored choice, the navigation or
 * the text shown. Worth and export types are partly checked by direct calls.
 */
import { NavigationRouteContext } from '@react-navigation/native'
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { getAccountWorth } from '@kit/components/AccountWorth/getAccountWorth'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EPasswordMode } from '@shared/enums/password'
import { KelvraError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountSelectorParams } from '@shared/routes'
import { getExportTypes } from './components/AccountEdit/getExportTypes'
import { WalletDetails } from './components/WalletDetails/WalletDetails'
import { showWalletRemoveDialog } from './components/WalletEdit/showWalletRemoveDialog'

const { serviceAccount, servicePassword, simpleDb, backgroundApi } = backgroundApiProxy
const sceneName = EAccountSelectorSceneName.home
const { btc, eth } = presetNetworksMap
const slot = { sceneName, num: 0 }

/**
 * A navigation shows up as a dispatch on the root ref, so the tests count these calls instead of
 * mounting a navigator.
 */
const dispatch = vi.spyOn(rootNavigationRef, 'dispatch')
const encode = (text: string) => servicePassword.encodeSensitiveText({ text })

beforeAll(async () => {
  // All preset networks are there, and no server is asked.
  backgroundApi.serviceCustomRpc.isLocalStart = false
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  // The password has to be set before the wallet is created from its encoded phrase.
  await servicePassword.setPassword(await encode('123456'), EPasswordMode.PASSCODE)
  // A publicly known development phrase, whose addresses are known beforehand and can be compared
  // as text.
  const phrase = 'test test test test test test test test test test test junk'
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  // Indexes count from 0, so index 1 is the account shown as "Account 2", with the id `hd-1--1`.
  await serviceAccount.addIndexedAccount({ walletId: 'hd-1', indexes: [1] })
})
// `void` matters: Vitest takes a function returned from `beforeEach` for a cleanup and would call
// it after the test, and the mock is a function.
beforeEach(() => void dispatch.mockReset().mockReturnValue())

/**
 * The selection is saved before rendering, so the selector starts with the first account on the
 * given network. The route context stands in for a navigator, and `params` can override its
 * defaults, such as `linkNetwork`.
 */
async function openWallet(networkId: string, params: Partial<AccountSelectorParams> = {}) {
  const selectedAccount = { walletId: 'hd-1', indexedAccountId: 'hd-1--0', networkId, deriveType: 'default' }
  await simpleDb.accountSelector.saveSelectedAccount({ ...slot, selectedAccount })
  const wallet = await serviceAccount.getWallet({ walletId: 'hd-1' })
  const route = { key: 'page', name: 'page', params: { ...slot, linkNetwork: true, ...params } }
  render(
    <RawIntlProvider value={appLocale.intl}>
      <FullWindowOverlayContainer />
      <JotaiContextRootProviders />
      <NavigationRouteContext value={route}>
        <AccountSelectorProviderMirror config={{ sceneName }} enabledNum={[0]}>
          <WalletDetails wallet={wallet} firstWallet={wallet} />
        </AccountSelectorProviderMirror>
      </NavigationRouteContext>
    </RawIntlProvider>,
  )
}
/**
 * Reads the choice from storage and not from the screen, so it shows what was really saved.
 */
const getChosen = async () => (await simpleDb.accountSelector.getSelectedAccount(slot))?.indexedAccountId

test('an account may be chosen without an address where the page goes on from there', async () => {
  await openWallet(eth.id, { allowSelectEmptyAccount: true })
  await waitFor(() => expect(screen.getAllByText('No address')).toHaveLength(2))
  fireEvent.click(screen.getByText('Account 2'))
  await waitFor(async () => expect(await getChosen()).toBe('hd-1--1'))
  // Both accounts still lack an address, so choosing the second one didn't create any.
  expect(screen.getAllByText('No address')).toHaveLength(2)
})

test('an address that isn’t there yet is made by a press on the account, or on its plus', async () => {
  await openWallet(eth.id)
  // Two are expected again, which holds only while no earlier test has made an address on this
  // network.
  await waitFor(() => expect(screen.getAllByText('No address')).toHaveLength(2))
  fireEvent.click(screen.getByText('Account 2'))
  await screen.findByText('0x7099…79C8')
  await waitFor(async () => expect(await getChosen()).toBe('hd-1--1'))
  // The press on the account both chose it and navigated, once.
  expect(dispatch).toHaveBeenCalledOnce()

  fireEvent.click(screen.getByRole('button', { name: 'Create address' }))
  await screen.findByText('0xf39F…2266')
  // The plus made the first account's address but left the second account chosen.
  expect(await getChosen()).toBe('hd-1--1')
})

test('no account is said to be worth nothing', () => {
  const known = { accountId: 'a', currency: 'usd' }
  const on = (networkId: string) => accountHelpers.buildAccountValueKey({ accountId: 'a', networkId })
  // The sum over both networks is 0 + 5 = 5. Asked for alone, the network with 5 gives 5, and the
  // one with 0 gives undefined in place of a zero.
  const value = { [on('evm--1')]: '0', [on('evm--137')]: '5' }
  const amountOf = (query: Parameters<typeof getAccountWorth>[0]) => getAccountWorth(query)?.amount
  expect(amountOf({ known: { ...known, value } })).toBe('5')
  expect(amountOf({ known: { ...known, value }, accountId: 'a', networkId: 'evm--137' })).toBe('5')
  expect(amountOf({ known: { ...known, value }, accountId: 'a', networkId: 'evm--1' })).toBeUndefined()
  // Where something has no price, only sums with it say so.
  const partKeys = [on('evm--137')]
  // Without a network the sum takes in `evm--137`, which is listed as partial, so the total is
  // partial too. `evm--10` alone isn't listed and stays complete.
  const isPart = (networkId?: string) =>
    getAccountWorth({
      known: { ...known, value: { ...value, [on('evm--10')]: '7' }, partKeys },
      accountId: 'a',
      networkId,
    })?.isPart
  expect([undefined, 'evm--137', 'evm--10'].map(isPart)).toEqual([true, true, false])
  // Of an imported account only one network counts.
  expect(amountOf({ known: { ...known, value: '0' } })).toBeUndefined()
})

test('where address types are shown as one, an account is worth what all of them hold', async () => {
  const on = (accountId: string, networkId: string) =>
    accountHelpers.buildAccountValueKey({ accountId, networkId })
  // On Bitcoin the two address types add up to 5 + 7 = 12. The 100 on Ethereum must stay out, as
  // the page is opened for Bitcoin only.
  const value = { [on('taproot', btc.id)]: '5', [on('segwit', btc.id)]: '7', [on('taproot', eth.id)]: '100' }
  const known = { accountId: 'hd-1--0', value, currency: 'usd' }
  await simpleDb.accountValue.updateAllNetworkAccountValue({ ...known, updateAll: true })
  await openWallet(btc.id)
  await screen.findByText('$12.00')
})

test('only keys that exist are offered', async () => {
  const indexedAccount = await serviceAccount.getIndexedAccount({ id: 'hd-1--0' })
  const input = await encode('0x59c6995e998f97a5a0044966f0945389dc9e86dae88c7a8412f4603b6b78690d')
  const imported = await serviceAccount.addImportedAccount({ input, networkId: eth.id })
  const address = '0x8ba1f109551bD432803012645Ac136ddd64DBA72'
  const watched = await serviceAccount.addWatchingAccount({ input: address, networkId: eth.id })
  // An HD account has both keys to offer, and the order counts in this comparison.
  expect(await getExportTypes({ indexedAccount })).toEqual(['privateKey', 'publicKey'])
  // Only the wallet id is swapped on the same account, so the different answers come from the kind
  // of wallet that the id stands for.
  const ofDevice = (walletId: string) => getExportTypes({ indexedAccount: { ...indexedAccount, walletId } })
  expect(await ofDevice('hw-device')).toEqual(['publicKey'])
  expect(await ofDevice('qr-device')).toEqual([])
  // An imported account offers its private key alone, and a watched one, known by its address,
  // offers nothing.
  expect(await getExportTypes({ account: imported.accounts[0] })).toEqual(['privateKey'])
  expect(await getExportTypes({ account: watched.accounts[0] })).toEqual([])
})

test('a wallet whose accounts can’t be managed now says why', async () => {
  // Taken and bound before the spy is set; otherwise the mock would call itself without end.
  const askBackground = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
  let isGone = true
  const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    // Just the preparation of the account list fails. Other calls pass through, so the page itself
    // loads as usual.
    if (isGone && key.endsWith('.prepareBatchCreate')) throw new KelvraError('The device is gone')
    return askBackground(key, ...args)
  })
  // Registered right away, so the real method comes back even if an expectation below fails.
  onTestFinished(() => ask.mockRestore())
  const toast = vi.fn()
  appEventBus.on(EAppEventBusNames.ShowToast, toast)
  onTestFinished(() => appEventBus.off(EAppEventBusNames.ShowToast, toast))
  await openWallet(eth.id, { editable: true })
  const manage = async () => {
    fireEvent.click(await screen.findByRole('button', { name: /^Options for Wallet/ }))
    fireEvent.click(await screen.findByText('Manage accounts'))
  }
  await manage()
  await waitFor(() =>
    expect(toast).toHaveBeenCalledWith(expect.objectContaining({ title: 'The device is gone' })),
  )
  // The failure must not open the page for managing accounts. Once the device is back, the same
  // presses lead there with one dispatch.
  expect(dispatch).not.toHaveBeenCalled()
  isGone = false
  await manage()
  await waitFor(() => expect(dispatch).toHaveBeenCalledOnce())
})

test('who removes the wallet of a device that was reset isn’t told that the device keeps it', async () => {
  await openWallet(eth.id)
  const wallet = await serviceAccount.getWallet({ walletId: 'hd-1' })
  // A changed copy of the HD record plays the device wallet. It is only handed to the dialog and
  // never saved.
  const ofDevice = { ...wallet, id: 'hw-device', name: 'Ulvo', deprecated: true }
  await showWalletRemoveDialog({ wallet: ofDevice, isRemoveToMocked: false })
  await screen.findByText(/^Ulvo and its hidden wallets .* before its reset can bring them back/)
  // With a passphrase state the wallet is a hidden one, and the text must then name the passphrase
  // as needed as well.
  const hidden = { ...ofDevice, id: 'hw-device-hidden', passphraseState: 'hidden' }
  await showWalletRemoveDialog({ wallet: hidden, isRemoveToMocked: false })
  await screen.findByText(/before its reset, together with the passphrase/)
})
