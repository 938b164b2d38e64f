import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { createStore } from 'jotai'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  AccountSelectorJotaiProvider,
  activeAccountsAtom,
  defaultActiveAccountInfo,
} from '@kit/states/jotai/contexts/accountSelector'
import { ProviderJotaiContextEarn, useEarnActions } from '@kit/states/jotai/contexts/earn'
import { appLocale } from '@shared/locale/appLocale'
import type { EarnAirdropDetail, EarnInvestmentDetail } from '@shared/types/earn'
import { useRecommendedTokens } from './home/useRecommendedTokens'
import { PortfolioTabContent } from './portfolio/PortfolioTabContent'
import { useEarnPortfolio } from './portfolio/useEarnPortfolio'

const networkId = 'evm--1'
const token = { info: { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true } }
const protocol = { providerDetail: { code: 'lido', name: 'Lido' } }
const place = { protocol, network: { networkId } }

const depositOf = (owner: string, totalFiatValue = '5'): EarnInvestmentDetail => ({
  ...place,
  totalFiatValue,
  earnings24hFiatValue: '0',
  assets: [
    { token, deposit: { title: { text: `${owner} deposit` } }, earnings24h: { title: { text: '+1' } } },
  ],
})
/** In the token that was deposited. */
const giftOf = (owner: string): EarnAirdropDetail => ({
  ...place,
  assets: [{ token, airdropAssets: [{ title: { text: `${owner} gift` } }] }],
})

type Query = { accountAddress: string; indexedAccountId: string }
let answerDeposit: (owner: string) => Promise<EarnInvestmentDetail>

const answers: Record<string, (query: Query) => unknown> = {
  getAvailableAssets: () => [{ symbol: 'ETH', protocols: [{ networkId, provider: 'Lido' }] }],
  getEarnAvailableAccounts: ({ indexedAccountId }) => [
    { networkId, accountId: `${indexedAccountId} on it`, apiAddress: indexedAccountId },
  ],
  fetchInvestmentDetailV2: ({ accountAddress }) => answerDeposit(accountAddress),
  fetchAirdropInvestmentDetail: ({ accountAddress }) => giftOf(accountAddress),
  fetchAllNetworkAssetsV2: ({ indexedAccountId }) =>
    answerDeposit(indexedAccountId).then(() => ({
      tokens: [
        { symbol: 'ETH', aprWithoutFee: '3', protocols: [], available: { text: `${indexedAccountId} has` } },
      ],
    })),
}

function EarnPages() {
  const portfolio = useEarnPortfolio()
  const actions = useEarnActions()
  return (
    <>
      <PortfolioTabContent portfolioData={portfolio} />
      <button onClick={() => actions.current.triggerRefresh()}>Read anew</button>
      {useRecommendedTokens()?.map(({ symbol, available }) => (
        <p key={symbol}>{available?.text}</p>
      ))}
    </>
  )
}

const accounts = createStore()
const choose = (name: string) =>
  act(async () => {
    const indexedAccount = { id: name, idHash: '', walletId: 'hd-1', name, index: 0, order: 0 }
    accounts.set(activeAccountsAtom(), { 0: { ...defaultActiveAccountInfo(), ready: true, indexedAccount } })
  })
const refresh = () => act(async () => void fireEvent.click(screen.getByText('Read anew')))
const shown = () => screen.queryAllByText(/^(Ann|Bob) /).map(({ textContent }) => textContent)

beforeEach(async () => {
  answerDeposit = async (owner) => depositOf(owner)
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    const [service, method] = key.split('.')
    return service === 'serviceStaking' ? answers[method]?.(args[0] as Query) : undefined
  })
  await choose('Ann')
  render(
    <RawIntlProvider value={appLocale.intl}>
      <AccountSelectorJotaiProvider store={accounts}>
        <ProviderJotaiContextEarn>
          <EarnPages />
        </ProviderJotaiContextEarn>
      </AccountSelectorJotaiProvider>
    </RawIntlProvider>,
  )
  await waitFor(() => expect(shown()).toHaveLength(3))
})
afterEach(() => vi.restoreAllMocks())

it('keeps deposits and gifts apart, each once, whenever they are read anew', async () => {
  for (let times = 0; times < 2; times++) {
    expect(shown()).toEqual(['Ann deposit', 'Ann gift', 'Ann has'])
    await refresh()
  }
  // Nobody knows the price.
  answerDeposit = async () => depositOf('Ann 0.5', '0')
  await refresh()
  expect(shown()).toEqual(['Ann 0.5 deposit', 'Ann gift', 'Ann has'])
  answerDeposit = async () => depositOf('Ann 0', '0')
  await refresh()
  expect(shown()).toEqual(['Ann gift', 'Ann has'])
})

it("never shows another account's amounts, however late they come", async () => {
  const late: (() => void)[] = []
  answerDeposit = (owner) => new Promise((answer) => late.push(() => answer(depositOf(owner))))
  await choose('Bob')
  expect(shown()).toEqual(['Bob gift'])
  await choose('Ann')
  await act(async () => late.forEach((answer) => answer()))
  expect(shown()).toEqual(['Ann deposit', 'Ann gift', 'Ann has'])
})

it('says that deposits could not be read, and keeps what is known', async () => {
  answerDeposit = () => Promise.reject(new Error('Nobody answers'))
  await refresh()
  expect(shown()).toContain('Ann deposit')
  expect(screen.getByText(/couldn’t be read/)).toBeDefined()
  await choose('Bob')
  expect(screen.getByText(/couldn’t be read/)).toBeDefined()
  expect(screen.queryByText('No deposits yet')).toBeNull()
})

it('doesn’t pass for searched where the wallet has no address', async () => {
  vi.spyOn(answers, 'getEarnAvailableAccounts').mockReturnValue([])
  await choose('Bob')
  expect(screen.getByText('No deposits found')).toBeDefined()
})
