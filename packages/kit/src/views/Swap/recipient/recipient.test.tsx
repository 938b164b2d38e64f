import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { useEffect } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { rootNavigationRef, RootModalNavigator } from '@components/index'
import {
  SwapProviderMirror,
  swapAccountsAtom,
  swapSelectToTokenAtom,
  swapToAnotherAccountAddressAtom,
  useSwapContextData,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EModalRoutes, EModalSwapRoutes, ERootRoutes } from '@shared/routes'
import { useSwapAddressInfo } from '../hooks/useSwapAddressInfo'
import SwapToAnotherAddress from '../pages/SwapToAnotherAddress'
import { RecipientRow } from './RecipientRow'
import { leaveFor } from '@kit/testing/appState'
import { renderPages } from '@kit/testing/renderPage'

const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
const { eth, polygon, xrp } = presetNetworksMap
const friend = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'

let store: ReturnType<typeof useSwapContextData>['store']

function Form() {
  const context = useSwapContextData()
  const { address } = useSwapAddressInfo(ESwapDirectionType.TO)
  useEffect(() => {
    store = context.store
  }, [context])
  return (
    <>
      <p data-testid="receiver">{address ?? 'nobody'}</p>
      <RecipientRow storeName="swap" />
    </>
  )
}
const FormPage = () => (
  <SwapProviderMirror storeName="swap">
    <Form />
  </SwapProviderMirror>
)
const modals = [
  {
    name: EModalRoutes.SwapModal,
    children: [{ name: EModalSwapRoutes.SwapToAnotherAddress, component: SwapToAnotherAddress }],
  },
]
const Modals = () => <RootModalNavigator config={modals} />
const pages = [
  { name: ERootRoutes.Main, component: FormPage, initialRoute: true },
  { name: ERootRoutes.Modal, component: Modals, type: 'modal' as const },
]

/** The account receives on a network, if it has an address there. */
const receiveOn = (networkId: string, address?: string) =>
  act(async () => {
    const accountInfo = { ready: true, isOthersWallet: true, accountName: 'Me' }
    const owner = { networkId, address, accountInfo: { ...accountInfo, deriveType: '', deriveInfoItems: [] } }
    store.set(swapAccountsAtom(), { [ESwapDirectionType.TO]: owner })
    store.set(swapSelectToTokenAtom(), createSwapToken({ networkId }))
  })
const receiver = () => screen.getByTestId('receiver').textContent
const press = async (name: string) => {
  const button = await screen.findByRole('button', { name })
  await act(async () => fireEvent.click(button))
}
const enter = async (value: string) =>
  fireEvent.change(await screen.findByRole('textbox', { name: 'Recipient' }), { target: { value } })
/** As soon as it can be pressed. */
const findConfirm = async () => {
  const confirm = screen.getByRole('button', { name: 'Confirm' })
  await waitFor(() => expect(confirm.getAttribute('aria-disabled')).not.toBe('true'))
  return confirm
}

beforeEach(async () => {
  vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  await settingsAtom.set((settings) => ({ ...settings, swapToAnotherAccountSwitchOn: false }))
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceAccountProfile.canSolveNames') return true
    return key === 'serviceAccountProfile.queryAddress'
      ? { input: friend, validStatus: 'valid', resolveAddress: friend }
      : ask(key, ...args)
  })
  renderPages(pages)
  await screen.findByTestId('receiver')
})

test('an account without an address names somebody, who receives on that network alone', async () => {
  await receiveOn(eth.id)
  await screen.findByText('Recipient')
  const next = createSwapToken({ networkId: polygon.id })
  await act(async () => store.set(swapSelectToTokenAtom(), next))
  // Nobody knows yet whether there is an address.
  expect(screen.queryByText('Recipient')).toBeNull()
  await receiveOn(polygon.id, '0xme')
  expect(screen.queryByText('Recipient')).toBeNull()

  await receiveOn(eth.id)
  await press('Add a recipient')
  await enter(friend)
  await findConfirm()
  await press('Confirm')
  await waitFor(() => expect(rootNavigationRef.getRootState()?.routes).toHaveLength(1))
  expect(receiver()).toBe(friend)

  await receiveOn(polygon.id, '0xme')
  expect(receiver()).toBe('0xme')
  expect(screen.queryByText('Recipient')).toBeNull()

  await receiveOn(eth.id, '0xme')
  expect(receiver()).toBe(friend)
  await press('My own account')
  expect(receiver()).toBe('0xme')
})

test('who may lose what is sent there receives only if the user wants that', async () => {
  const answer = vi.fn().mockRejectedValueOnce(new Error('Refused')).mockResolvedValue(undefined)
  const callBackground = vi.mocked(backgroundApiProxy.callBackground)
  const usual = callBackground.getMockImplementation() ?? ask
  callBackground.mockImplementation((key, ...args) =>
    key === 'serviceSend.checkAddressBeforeSending' ? answer() : usual(key, ...args),
  )
  await receiveOn(eth.id)
  await press('Add a recipient')
  await enter(friend)
  const confirm = await findConfirm()
  await press('Confirm')
  await waitFor(() => expect(answer).toHaveBeenCalledOnce())
  expect(receiver()).toBe('nobody')
  await waitFor(() => expect(confirm.getAttribute('aria-disabled')).not.toBe('true'))
  await press('Confirm')
  await waitFor(() => expect(receiver()).toBe(friend))
})

test('nobody is accepted whom the swap can’t reach', async () => {
  const callBackground = vi.mocked(backgroundApiProxy.callBackground)
  const usual = callBackground.getMockImplementation() ?? ask
  const query = vi.fn().mockResolvedValue({ validStatus: 'valid' })
  callBackground.mockImplementation((key, ...args) =>
    key === 'serviceAccountProfile.queryAddress' ? query() : usual(key, ...args),
  )
  const contractAddress = '0xdAC17F958D2ee523a2206206994597C13D831ec7'
  await receiveOn(eth.id)
  await act(async () =>
    store.set(swapSelectToTokenAtom(), createSwapToken({ networkId: eth.id, contractAddress })),
  )
  await press('Add a recipient')
  for (const [address, refusal] of [
    [contractAddress.toLowerCase(), /^This is the token’s own address/],
    [`0x${'0'.repeat(40)}`, 'Invalid address for this network'],
  ] as const) {
    await enter(address)
    await findConfirm()
    await press('Confirm')
    expect(await screen.findByText(refusal)).toBeTruthy()
  }
  callBackground.mockImplementation((key, ...args) => {
    if (key === 'serviceSwap.checkPayout') return Promise.resolve('lacksToken')
    return key === 'serviceAccountProfile.queryAddress' ? query() : usual(key, ...args)
  })
  await enter(friend)
  await findConfirm()
  await press('Confirm')
  expect(await screen.findByText(/can’t hold this token yet/)).toBeTruthy()
  expect(screen.queryByText(/carry a memo/)).toBeNull()

  await receiveOn(xrp.id)
  const noMemo = await screen.findByText(/carry a memo/)
  await enter('rFriend')
  await findConfirm()
  expect(noMemo.closest('[role=alert]')).toBeNull()
  query.mockResolvedValue({ validStatus: 'valid', savedTexts: { memo: '7' } })
  await enter('rExchange')
  expect((await screen.findByRole('alert')).textContent).toMatch(/carry a memo/)
  expect(screen.getByRole('button', { name: 'Confirm' }).getAttribute('aria-disabled')).toBe('true')
  expect(receiver()).toBe('nobody')
})

test.each([
  { reason: 'was locked', end: () => appEventBus.emit(EAppEventBusNames.UnlockApp) },
  { reason: 'was left for minutes without a lock', end: () => leaveFor(5) },
])('whoever was chosen before the app $reason receives nothing afterwards', async ({ end }) => {
  await settingsAtom.set((settings) => ({ ...settings, swapToAnotherAccountSwitchOn: true }))
  await receiveOn(eth.id, '0xme')
  await act(async () => store.set(swapToAnotherAccountAddressAtom(), { networkId: eth.id, address: friend }))
  expect(receiver()).toBe(friend)
  await act(async () => end())
  expect(receiver()).toBe('0xme')
})
