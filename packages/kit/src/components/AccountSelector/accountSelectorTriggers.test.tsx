/*
 * Tests the account and network triggers by what they read and by what they open. Each test
 * renders a trigger over a sample store, presses it and looks at the navigation action it
 * dispatched. Navigation is replaced by a spy, so no page really opens and the params can be
 * compared. Slots are picked by name and turned into their number through the order of the
 * samples.
 */
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef, Toast } from '@components/index'
import { createSampleStore, sampleSlots } from '@kit/gallery/sampleSlots'
import { CreateAddressContainer } from '@kit/provider/Container/CreateAddressContainer'
import { AccountSelectorJotaiProvider } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import {
  AccountSelectorActiveAccountHome,
  AccountSelectorTriggerDappConnection,
  AccountSelectorTriggerHome,
  AllNetworkAccountSelector,
  NetworkSelectorTriggerHome,
} from '.'

type SlotName = keyof typeof sampleSlots
/**
 * A slot's number is its place among the keys of the samples, so reordering them keeps these tests
 * right as long as the store numbers them alike.
 */
const numOf = (slot: SlotName) => Object.keys(sampleSlots).indexOf(slot)

const { home, discover } = EAccountSelectorSceneName
/**
 * The scene goes both to the store and to the provider's config, which have to agree on it.
 */
const show = (children: ReactNode, sceneName = home) =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      <AccountSelectorJotaiProvider store={createSampleStore({ sceneName })} config={{ sceneName }}>
        {children}
      </AccountSelectorJotaiProvider>
    </RawIntlProvider>,
  )

const { backgroundApi, servicePromise } = backgroundApiProxy
vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
const dispatch = vi.spyOn(rootNavigationRef, 'dispatch')
// Calls of an earlier test would satisfy `opened` at once, so the spy starts empty each time.
// `void` keeps the spy from being returned to the test runner as a cleanup function.
beforeEach(() => void dispatch.mockReset().mockReturnValue())

/** The page that was opened last, with what it was told. */
async function opened() {
  await waitFor(() => expect(dispatch).toHaveBeenCalled())
  // `Object` turns a missing action into an empty object. The params are nested: the outer ones
  // name the screen within a modal, the inner ones are what the page gets.
  const { payload } = Object(dispatch.mock.lastCall?.[0])
  return payload.params.params
}

// Text content joins the two lines of a row without a space, so 'Account 1' and '0x5aAe…eAed' run
// together. The all-networks slot ends after the name, since a skeleton without text stands in the
// address's place.
test.each<[SlotName, string]>([
  ['one network', 'Savings/Account 10x5aAe…eAed'],
  ['all networks', 'Savings/Account 1'],
  ['no address yet', 'Savings/No accountNo address'],
  ['no wallet', 'No wallet/No accountNo address'],
])('a site’s slot with %s reads "%s"', async (slot, text) => {
  show(<AccountSelectorTriggerDappConnection num={numOf(slot)} loadingDuration={0} />)
  await waitFor(() => expect(screen.getByRole('button').textContent).toBe(text))
})

test('a site’s account can be changed once the slot is loaded and the caller is ready', async () => {
  // Does nothing until the row calls `beforeShowTrigger`, which puts the promise's resolver here.
  // The test can then hold the press back for as long as it likes.
  let finish = () => {}
  const beforeShowTrigger = () => new Promise<void>((resolve) => (finish = resolve))
  show(
    <AccountSelectorTriggerDappConnection
      num={0}
      loadingDuration={20}
      beforeShowTrigger={beforeShowTrigger}
    />,
    discover,
  )
  const row = screen.getByRole('button')
  expect(row.getAttribute('aria-disabled')).toBe('true')
  // The name takes the skeleton's place when loading ends, and the same flag enables the row. A
  // press before that would be ignored.
  await screen.findByText('Savings')
  fireEvent.click(row)
  // Lets pending promises and renders settle, as otherwise the check that nothing was opened would
  // pass merely for being too early.
  await act(async () => {})
  expect(dispatch).not.toHaveBeenCalled()
  finish()
  const wallet = expect.objectContaining({ id: 'hd-1' })
  expect((await opened()).params).toMatchObject({
    sceneName: discover,
    linkNetwork: true,
    activeWallet: wallet,
  })
})

test.each<[SlotName, boolean]>([
  ['one network', true],
  ['all networks', false],
])('on %s, the accounts to choose from are those of the network: %s', async (slot, linkNetwork) => {
  show(<AccountSelectorTriggerHome num={numOf(slot)} />)
  fireEvent.click(screen.getByRole('button'))
  // With one network the choice is tied to it. With all networks there is none to tie it to, so
  // `linkNetwork` is false.
  expect((await opened()).params).toMatchObject({ num: numOf(slot), editable: true, linkNetwork })
})

test('an account that can’t be on a network makes way for another', async () => {
  show(<CreateAddressContainer />)
  // Emitted after rendering, because the container can only hear the event once it is mounted.
  appEventBus.emit(EAppEventBusNames.ShowSwitchAccountSelector, { networkId: 'evm--1' })
  expect((await opened()).params).toMatchObject({ sceneName: home, linkNetworkId: 'evm--1' })
})

test('networks can be added from the home page, and not from a site', async () => {
  for (const sceneName of [home, discover]) {
    show(<NetworkSelectorTriggerHome num={0} />, sceneName)
    fireEvent.click(screen.getByRole('button'))
    expect((await opened()).params).toMatchObject({ sceneName, editable: sceneName === home })
    // Without this the second round would find two buttons, and `getByRole` throws on more than
    // one match.
    cleanup()
  }
})

test('the addresses of a wallet are shown only once it is backed up', async () => {
  // One answer per press, in this order: the first rejects the backup check, the second lets it
  // pass.
  const answers = [
    (id: number) => servicePromise.rejectCallback({ id, error: undefined }),
    (id: number) => servicePromise.resolveCallback({ id, data: true }),
  ]
  const answered = vi.fn()
  // `answered` is called after the answer has been given, which tells the test when it may look at
  // the outcome.
  const answer = async ({ promiseId }: { promiseId: number }) => answered(await answers.shift()?.(promiseId))
  appEventBus.on(EAppEventBusNames.CheckWalletBackupStatus, answer)
  show(<AllNetworkAccountSelector num={numOf('all networks')} showCopyButton />)

  fireEvent.click(screen.getByRole('button'))
  await waitFor(() => expect(answered).toHaveBeenCalledTimes(1))
  // The rejection still has to travel back to the press handler before the absence of a page means
  // anything.
  await act(async () => {})
  expect(dispatch).not.toHaveBeenCalled()
  fireEvent.click(screen.getByRole('button'))
  expect((await opened()).params).toMatchObject({ indexedAccountId: 'hd-1--0', excludeTestNetwork: true })
  // The event bus is shared by the tests of this file, so the listener has to be taken off again.
  appEventBus.off(EAppEventBusNames.CheckWalletBackupStatus, answer)
})

test.each([
  ['watch-only', 'Copied. This address is watch-only.'],
  ['on a device', 'Copied. Not verified on your device.'],
] as const)('an address that may be another’s says so when it is copied: %s', async (slot, title) => {
  // Answers false to whatever the trigger asks the background, so no address is confirmed during
  // the copy.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(false)
  const tell = vi.spyOn(Toast, 'success').mockReturnValue(undefined)
  show(<AccountSelectorActiveAccountHome num={numOf(slot)} />)
  fireEvent.click(screen.getByRole('button'))
  await waitFor(() => expect(tell).toHaveBeenCalledWith({ title }))
})
