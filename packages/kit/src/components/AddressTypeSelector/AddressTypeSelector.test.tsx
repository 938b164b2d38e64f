/*
 * Renders the selector within its providers and checks the creation of a missing address, and the
 * state in which the type can't be changed. The first test answers two background calls itself and
 * lets the others through. It holds the creation open, so that presses made meanwhile can be seen
 * to do nothing.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settings } from '@chains/btc/settings'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DerivedAccount } from '@shared/types/derivedAccount'
import { AddressTypeSelector } from './AddressTypeSelector'

const { btc } = presetNetworksMap
const { BIP84: nativeSegwit, BIP86: taproot } = settings.accountDeriveInfo

// The spies sit on the shared proxy, so without this the next test would still get their answers.
afterEach(() => vi.restoreAllMocks())

/**
 * The given address also ends the id, which keeps two accounts apart: 'bc1q' gives 'hd-1--bc1q'.
 */
const createAccount = (address: string): DerivedAccount['account'] => ({
  id: `hd-1--${address}`,
  name: 'Savings',
  path: '',
  coinType: '0',
  impl: 'btc',
  pub: '',
  address,
  addresses: {},
  addressDetail: {
    networkId: btc.id,
    address,
    displayAddress: address,
    normalizedAddress: address,
    baseAddress: address,
    isValid: true,
    allowEmptyAddress: false,
  },
})

/**
 * Starts with Native SegWit as the active type; `props` come last and so override the defaults.
 * The returned spy records what was chosen.
 */
function show(props: Partial<Parameters<typeof AddressTypeSelector>[0]> = {}) {
  const onSelect = vi.fn()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <FullWindowOverlayContainer />
      <JotaiContextRootProviders />
      <AddressTypeSelector
        walletId="hd-1"
        networkId={btc.id}
        indexedAccountId="hd-1--0"
        activeDeriveType="BIP84"
        activeDeriveInfo={nativeSegwit}
        onSelect={onSelect}
        {...props}
      />
    </RawIntlProvider>,
  )
  return onSelect
}

test('an address that is missing is created once, and chosen', async () => {
  const { serviceCustomRpc } = backgroundApiProxy.backgroundApi
  vi.spyOn(serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  // The mock below reads this at each call, so the list loaded after the creation contains the
  // BIP86 account that `create` has added.
  const accounts: Partial<Record<string, DerivedAccount['account']>> = { BIP84: createAccount('bc1q') }
  // Replaced by the real resolver once `create` runs. Calling it earlier would do nothing and
  // leave the creation hanging, hence the wait for `create` first.
  let finish = () => {}
  const create = vi.fn(async () => {
    await new Promise<void>((resolve) => (finish = resolve))
    accounts.BIP86 = createAccount('bc1p')
  })
  // Bound before the spy is installed, so calls that are passed on reach the real method and not
  // the mock again.
  const askBackground = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceAccount.addHDOrHWAccountsFn') return create()
    if (key !== 'serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes') {
      return askBackground(key, ...args)
    }
    const networkAccounts: DerivedAccount[] = [
      { deriveType: 'BIP86', deriveInfo: taproot, account: accounts.BIP86 },
      { deriveType: 'BIP84', deriveInfo: nativeSegwit, account: accounts.BIP84 },
    ]
    return { networkAccounts }
  })
  const onSelect = show()
  fireEvent.click(screen.getByRole('button', { name: 'Native SegWit' }))
  const missing = await screen.findByRole('radio', { name: /Taproot/ })
  fireEvent.click(missing)
  await waitFor(() => expect(create).toHaveBeenCalled())
  // Both presses fall into the running creation, when the rows are disabled: this one must not
  // create a second time, the next must not choose the other type.
  fireEvent.click(missing)
  fireEvent.click(screen.getByRole('radio', { name: /Native SegWit/ }))
  expect(onSelect).not.toHaveBeenCalled()
  finish()
  await waitFor(() => expect(onSelect).toHaveBeenCalledOnce())
  // `calls[0]` is the list of arguments, so the single choice stands in an array.
  expect(onSelect.mock.calls[0]).toMatchObject([{ deriveType: 'BIP86', account: { address: 'bc1p' } }])
  expect(create).toHaveBeenCalledOnce()
})

// Two separate reasons for a fixed type: it is switched off, or the account stands alone, which
// the empty id expresses.
test.each([{ disableSelector: true }, { indexedAccountId: '' }])(
  'with %o the type can only be read, and only where that is wanted',
  (fixed) => {
    // Both renders land in the same document. Only the first may show the label, so finding it
    // exactly once proves both, and the absence of a button proves that neither opens a list.
    show({ ...fixed, showTriggerWhenDisabled: true })
    show(fixed)
    expect(screen.getAllByText('Native SegWit')).toHaveLength(1)
    expect(screen.queryByRole('button')).toBeNull()
  },
)
