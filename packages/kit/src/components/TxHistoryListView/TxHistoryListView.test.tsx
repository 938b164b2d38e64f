import { act, render, screen, waitFor } from '@testing-library/react'
import { createStore } from 'jotai'
import { IntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { currencyPersistAtom, settingsValuePersistAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { buildAddressMapInfoKey } from '@chains/display'
import {
  createApproval,
  createHistoryTx,
  createTransfer,
  createTransferInfo,
} from '@chains/testing/testRecords'
import {
  addressesInfoAtom,
  hasMoreOnChainHistoryAtom,
  ProviderJotaiContextHistoryList,
} from '@kit/states/jotai/contexts/historyList'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { en } from '@shared/locale/en'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { HistoryOwner } from './HistoryListFooter'
import { TxHistoryListView } from './TxHistoryListView'

const friend = '0x8ba1f109551bD432803012645Ac136ddd64DBA72'
const exchange = '0xdbF03B407c01E7cD3CBea99509d93f8DDDC8C6FB'

const pay = (to: string, fields?: Partial<DecodedTx>): AccountHistoryTx => {
  const action = createTransfer({ to, sends: [createTransferInfo({ to, amount: '0.25', price: '100' })] })
  return { ...createHistoryTx({ actions: [action], createdAt: 1, ...fields }), id: `${to}${fields?.status}` }
}

const { serviceAddressBook, serviceCustomRpc } = backgroundApiProxy.backgroundApi
vi.spyOn(serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
const findItem = vi.spyOn(serviceAddressBook, 'findItem')

/** The address book has one entry. */
const nameFriend = (name: string) =>
  findItem.mockImplementation(async ({ address }) =>
    address === friend ? { id: '1', name, address, networkId: 'evm--1' } : undefined,
  )

function show(data: AccountHistoryTx[], owner?: HistoryOwner) {
  const store = createStore()
  store.set(hasMoreOnChainHistoryAtom(), true)
  const known = buildAddressMapInfoKey({ networkId: 'evm--1', address: exchange })
  store.set(addressesInfoAtom(), { [known]: { label: 'Exchange' } })
  return render(
    <IntlProvider locale="en" messages={en}>
      <ProviderJotaiContextHistoryList store={store}>
        <TxHistoryListView data={data} owner={owner} />
      </ProviderJotaiContextHistoryList>
    </IntlProvider>,
  )
}

it('names who is at the other end, with one lookup for each address, and follows a change of name', async () => {
  nameFriend('Ann')
  const pending = pay(friend, { status: EDecodedTxStatus.Pending })
  const { container } = show([pay(exchange), pending, pay(friend)])
  await waitFor(() => expect(screen.getAllByText('Ann')).toHaveLength(2))
  expect(container.textContent).toMatch(/^Pending.*Ann.*1970.*Exchange.*Ann/)
  expect(findItem.mock.calls.filter(([{ address }]) => address === friend)).toHaveLength(1)

  nameFriend('Anna')
  act(() => appEventBus.emit(EAppEventBusNames.AddressBookUpdate, undefined))
  await waitFor(() => expect(screen.getAllByText('Anna')).toHaveLength(2))
})

it.each([
  [presetNetworksMap.eth, 'View in block explorer'],
  [presetNetworksMap.localtest, /^Only your latest payments are listed/],
])('ends with the way to older payments, or says that there is none', async (network, end) => {
  show([pay(exchange)], { networkId: network.id, network, address: friend })
  expect(await screen.findByText(end)).toBeDefined()
})

it('counts what a bridge is to bring only once it has come', () => {
  const side = (networkId: string, symbol: string, amount: string) => ({
    amount,
    token: createSwapToken({ networkId, symbol }),
    accountInfo: { accountId: 'hd-1--0', networkId },
  })
  const cross = (payout?: 'waiting' | 'failed' | 'unknown'): AccountHistoryTx => ({
    ...pay(friend),
    id: `${payout}`,
    swapInfo: {
      protocol: EProtocolOfExchange.SWAP,
      sender: side('evm--1', 'ETH', '1'),
      receiver: side('sol--101', 'SOL', '20'),
      accountAddress: '0xA',
      receivingAddress: 'Sol',
      payout,
      swapBuildResData: { result: { info: { provider: 'p', providerName: 'Provider' } } },
    },
  })
  const { container } = show([cross('waiting'), cross('failed'), cross('unknown'), cross()])
  expect(container.textContent).toMatch(
    /BridgePending.*-1 ETH.*BridgeFailed.*-1 ETH.*BridgeUnknown.*-1 ETH.*Bridge.*\+20 SOL.*-1 ETH/,
  )
  expect(container.textContent?.match(/SOL/g)).toHaveLength(1)
})

it('converts what was noted in another currency', async () => {
  const currencyMap = {
    eur: { id: 'eur', unit: '€', value: '0.5' },
    usd: { id: 'usd', unit: '$', value: '1' },
  }
  await currencyPersistAtom.set({ currencyMap })
  const { container } = show([pay(friend, { currency: 'eur' })])
  expect(container.textContent).toContain('$50.00')
})

it('hides every amount while values are hidden', async () => {
  const { container } = show([pay(friend), createHistoryTx({ actions: [createApproval('12')] })])
  expect(container.textContent).toMatch(/-0.25 ETH\$25.00.*12 USDX/)
  await act(() => settingsValuePersistAtom.set({ hideValue: true }))
  await waitFor(() => expect(container.textContent).not.toMatch(/0.25|25.00|12 USDX/))
  await act(() => settingsValuePersistAtom.set({ hideValue: false }))
})

it('goes on after an entry that cannot be drawn', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const broken = createHistoryTx()
  Object.defineProperty(broken.decodedTx, 'actions', {
    get: () => {
      throw new Error('Unreadable entry')
    },
  })
  show([broken, pay(exchange)])
  expect(screen.getByText('Something went wrong. Try again.')).toBeDefined()
  expect(screen.getByText('Exchange')).toBeDefined()
})
