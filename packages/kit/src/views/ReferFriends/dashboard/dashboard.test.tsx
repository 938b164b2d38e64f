/*
 * Checks the dashboard's data rules together with the parts that show them, from keeping the last
 * summary to building links. Server answers are set by spying on `callBackground`, so the hooks
 * above it run their own code. Texts come from the app's own `intl` object, which is why the
 * expectations hold English words.
 */
import { act, cleanup, fireEvent, render, renderHook, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsPersistAtom } from '@background/states/atoms'
import { Stack } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appLocale } from '@shared/locale/appLocale'
import type { InviteCode, ReferralLevel, ReferralReward, ReferralSummary } from '@shared/types/referral'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { CumulativeRewardsLineItem } from './CumulativeRewards/CumulativeRewardsLineItem'
import { describeCurrentLevel } from './CurrentLevelCard/useCurrentLevelCard'
import { InviteCodeListTable } from './InvitationDetailsSection/InviteCodeListTable/InviteCodeListTable'
import { RewardCards } from './InvitationDetailsSection/RewardCards'
import { sumRewards } from './OnChainReward/sumRewards'
import { formatInviteUrlForDisplay, generateInviteUrlFromTemplate } from './ReferralCodeCard/inviteUrls'
import { ReferralLinkDropdown } from './ReferralCodeCard/ReferralLinkDropdown'
import { Card } from './RewardCard'
import { useInviteSummary } from './useInviteSummary'

/**
 * `useIntl` throws without a provider above it, so components are rendered through this helper.
 */
const show = (children: ReactNode) =>
  render(<RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>)

// Restoring the spies keeps an answer set for `callBackground` from reaching the next test.
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

it('keeps the last summary when the server is gone, and says that it is old', async () => {
  const answer = vi.spyOn(backgroundApiProxy, 'callBackground')
  answer.mockRejectedValueOnce(new Error('Nobody answers'))
  const { result } = renderHook(useInviteSummary)
  const load = () => act(() => result.current.fetchSummaryInfo())
  const read = () => [result.current.summaryInfo?.inviteCode, result.current.isOutdated]
  // Lets the load that starts on mounting settle, so its rejection is taken up before the first
  // reading.
  await act(async () => undefined)
  // Nothing was loaded yet, so there is no code to keep and the data counts as outdated, though
  // loading has ended.
  expect([...read(), result.current.isLoading]).toEqual([undefined, true, false])

  answer.mockResolvedValueOnce({ inviteCode: 'ABC' })
  await load()
  expect(read()).toEqual(['ABC', false])
  answer.mockRejectedValueOnce(new Error('Nobody answers'))
  await load()
  expect(read()).toEqual(['ABC', true])
  answer.mockResolvedValueOnce({ inviteCode: 'DEF' })
  await load()
  expect(read()).toEqual(['DEF', false])
})

it('asks anew for amounts once they would stand under the sign of another currency', async () => {
  const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue({ inviteCode: 'ABC' })
  // The hook doesn't read the currency itself, so the new request has to come from the
  // `PerCurrency` wrapper.
  renderHook(useInviteSummary, { wrapper: PerCurrency })
  const choose = (id: string, symbol: string) =>
    act(() => settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo: { id, symbol } })))
  await choose('usd', '$')
  const before = ask.mock.calls.length
  await choose('eur', '€')
  expect(ask).toHaveBeenCalledTimes(before + 1)
  // The settings atom outlives this test, and the test of sums further down expects `$`.
  await choose('usd', '$')
})

const codeOf = (code: string, more: Partial<InviteCode>): InviteCode => ({
  code,
  salesOrders: 0,
  onchainWallets: 1,
  cumulativeRewardsFiatValue: '0',
  createdAt: '2026-01-01T00:00:00Z',
  inviteUrl: `https://kelvra.example/r/${code}`,
  ...more,
})
/**
 * This order is the one expected when no sorting applies. `OLD` has a date that can't be parsed
 * and `NEW` an empty reward, so both kinds of missing value are sorted too.
 */
const codes = [
  codeOf('OLD', { cumulativeRewardsFiatValue: '9.75', createdAt: 'long ago' }),
  codeOf('MID', { cumulativeRewardsFiatValue: '12.5', salesOrders: 2 }),
  codeOf('NEW', { cumulativeRewardsFiatValue: '', createdAt: '2026-03-01T00:00:00Z' }),
]

// Each row holds the orders after the first, second and third press on a header. Rewards of 12.5,
// 9.75 and nothing give `MID OLD NEW`, then the reverse, then the given order again. The wallets
// are all 1 and no code has a note, so those headers change nothing.
it.each([
  ['Rewards', ['MID OLD NEW', 'NEW OLD MID', 'OLD MID NEW']],
  ['Created', ['NEW MID OLD', 'OLD MID NEW', 'OLD MID NEW']],
  ['Wallets', ['OLD MID NEW', 'OLD MID NEW', 'OLD MID NEW']],
  ['Note', ['OLD MID NEW', 'OLD MID NEW', 'OLD MID NEW']],
])('sorts codes by "%s", downwards, upwards and not at all', (title, orders) => {
  show(<InviteCodeListTable codeListData={{ items: codes }} isLoading={false} refetch={vi.fn()} />)
  const read = () => screen.getAllByText(/^(OLD|MID|NEW)$/).map(({ textContent }) => textContent)
  for (const order of orders) {
    fireEvent.click(screen.getByRole('columnheader', { name: title }))
    expect(read().join(' ')).toBe(order)
  }
})

/**
 * Config, list and details each name level 2 differently, so the label tells which source was
 * used.
 */
const rebateConfig = { level: 2, label: 'Own name' }
const rebateLevels = [{ level: 2, label: 'Name in the list' }]
const levelOf = (more: Partial<ReferralLevel>): ReferralLevel => ({
  level: 2,
  label: 'Name in the details',
  icon: 'star.svg',
  isCurrent: true,
  requiredWallets: 0,
  commissionRates: { Perp: { rebate: 20, discount: 10 } },
  ...more,
})

// The label of the current level in the details comes first. If it is empty the list names the
// level, yet icon and rates still come from the details. Without a current level there, icon and
// rates are empty, and without a list the config's own label is left.
it.each([
  [{ rebateConfig, rebateLevels, levels: [levelOf({})] }, 'Name in the details', 'star.svg', 1],
  [{ rebateConfig, rebateLevels, levels: [levelOf({ label: '' })] }, 'Name in the list', 'star.svg', 1],
  [{ rebateConfig, rebateLevels, levels: [levelOf({ isCurrent: false })] }, 'Name in the list', '', 0],
  [{ rebateConfig, levels: undefined }, 'Own name', '', 0],
])('names the level by what is known of it (%#)', ({ levels, ...known }, label, icon, rates) => {
  const level = describeCurrentLevel({ ...known, levelDetail: levels && { levels } })
  expect([level.levelLabel, level.levelIcon, level.commissionRates.length]).toEqual([label, icon, rates])
})

it('writes sums with all digits, small amounts as such, and lines with two decimals', () => {
  const rewardOf = (usdValue: string) => ({ usdValue, fiatValue: '1e-7' }) as ReferralReward
  // Adding 0.1 and 0.2 as floating-point numbers would give 0.30000000000000004, and twice `1e-7`
  // must be written out without an exponent.
  expect(sumRewards([rewardOf('0.1'), rewardOf('0.2')])).toEqual({ usd: '0.3', fiat: '0.0000002' })
  expect(sumRewards([])).toEqual({})

  const { container } = show(
    <>
      {['0.005', '0.01', '0'].map((amount) => (
        <Card.TokenValue key={amount} amount={amount} symbol="USDC" />
      ))}
      <CumulativeRewardsLineItem bg="$icon" title=" Earn" amount="1.005" />
    </>,
  )
  // 0.005 falls below the smallest amount shown, 0.01 is just at it, and zero isn't treated as
  // small. 1.005 must round to 1.01, where `toFixed(2)` on the number gives 1.00 because its
  // binary value lies slightly lower.
  expect(container.textContent).toBe('< 0.01 USDC0.01 USDC0.00 USDC Earn$1.01')
})

it('says that nothing waits after a payout, and not that there were no rewards', () => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(null)
  // Perp rewards of 5 were earned but none are open now, while the other two kinds brought
  // nothing, so only the first may speak of a payout.
  const summary = {
    onChain: { perp: [] },
    cumulativeRewards: { total: '5', perp: '5', earn: '0', hardwareSales: '0' },
  } as unknown as ReferralSummary
  show(
    <AccountSelectorProviderMirror config={{ sceneName: EAccountSelectorSceneName.home }} enabledNum={[0]}>
      <RewardCards summaryInfo={summary} />
    </AccountSelectorProviderMirror>,
  )
  expect(
    screen.getAllByText(/^(Not paid out yet|No rewards yet|\$.*)$/).map((row) => row.textContent),
  ).toEqual(['Not paid out yet', '$0.00', 'No rewards yet', 'No rewards yet'])
})

it('makes links for other codes, and opens them without pressing the card beneath', async () => {
  expect(generateInviteUrlFromTemplate('https://kelvra.example/r/ABC?from=mail', 'DEF')).toBe(
    'https://kelvra.example/r/DEF',
  )
  // Only a lower-case scheme at the very start is cut; one inside the path and one in capitals
  // stay.
  expect(formatInviteUrlForDisplay('https://a.example/http://b')).toBe('a.example/http://b')
  expect(formatInviteUrlForDisplay('HTTPS://a.example')).toBe('HTTPS://a.example')

  // The surrounding stack plays the pressable card: the click that opens the popover must not
  // bubble up to it.
  const onPress = vi.fn()
  show(
    <Stack onPress={onPress}>
      <ReferralLinkDropdown inviteUrl="https://kelvra.example/r/ABC" />
    </Stack>,
  )
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'More links' })))
  expect(onPress).not.toHaveBeenCalled()
})
