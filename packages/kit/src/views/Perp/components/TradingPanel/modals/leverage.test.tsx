/*
 * Checks what the leverage and margin mode controls show, and that a click opens no dialog too
 * early. `hold` writes the account, the market and what the exchange told into atoms that outlive
 * a single test, so it has to run before the controls are rendered. `useAccountLeverage` then
 * decides whether the told leverage belongs to the held account.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  perpsActiveAccountAtom,
  perpsActiveAssetAtom,
  perpsActiveAssetDataAtom,
} from '@background/states/atoms'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { LeverageAdjustModal } from './LeverageAdjustModal'
import { MarginModeSelector } from './MarginModeSelector'

const [mine, other] = ['0xaa', '0xbb']
const universe = { name: 'ETH', szDecimals: 4, maxLeverage: 50, marginTableId: 1, assetId: 1 }

const hold = async ({
  account,
  max,
  told,
}: {
  account: string | null
  max?: number
  told?: [user: string, type: 'cross' | 'isolated', value: number]
}) => {
  await perpsActiveAccountAtom.set((known) => ({ ...known, accountAddress: account }))
  // Without `max` the market has no `universe`, which is the case where the leverage falls back to
  // 1x.
  await perpsActiveAssetAtom.set({
    coin: 'ETH',
    assetId: 1,
    universe: max ? { ...universe, maxLeverage: max } : undefined,
  })
  // Leaving out `told` writes undefined here, which also clears what an earlier test had left.
  await perpsActiveAssetDataAtom.set(
    told && {
      accountAddress: told[0],
      coin: 'ETH',
      assetId: 1,
      leverage:
        told[1] === 'cross'
          ? { type: 'cross', value: told[2] }
          : { type: 'isolated', value: told[2], rawUsd: '0' },
      maxTradeSzs: ['0', '0'],
      availableToTrade: ['0', '0'],
      markPx: '2500',
    },
  )
}
const show = () =>
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <LeverageAdjustModal isMobile />
      <MarginModeSelector isMobile />
    </ThemeProvider>,
  )

// Calls to the background resolve to nothing, so the controls depend on the held atoms alone.
beforeEach(() => void vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined))
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

it.each([
  { name: 'without an account', state: { account: null, max: 50 }, shown: ['Isolated'] },
  { name: 'before the exchange has told', state: { account: mine, max: 50 }, shown: ['50x', 'Isolated'] },
  { name: 'without a highest leverage', state: { account: mine }, shown: ['1x', 'Isolated'] },
  {
    name: 'as the exchange told',
    state: { account: mine, max: 50, told: [mine, 'cross', 7] as [string, 'cross', number] },
    shown: ['7x', 'Cross'],
  },
  {
    name: 'after a change of account',
    state: { account: mine, max: 50, told: [other, 'cross', 7] as [string, 'cross', number] },
    shown: ['50x', 'Isolated'],
  },
])('shows leverage and margin mode $name', async ({ state, shown }) => {
  await hold(state)
  show()
  // The margin mode is the last text in each row, so finding it means that the controls are there
  // before the buttons are read.
  await screen.findByText(shown.at(-1) ?? '')
  // The whole list is compared, so a leverage button that showed up without an account would fail
  // the first row.
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(shown)
})

it('opens nothing before the exchange has told, nor what is switched off', async () => {
  await hold({ account: mine, max: 50 })
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <LeverageAdjustModal />
      <MarginModeSelector disabled />
    </ThemeProvider>,
  )
  for (const text of ['Leverage 50x', 'Isolated']) fireEvent.click(await screen.findByText(text))
  // Gives a dialog that opens late the chance to appear, as the check below would otherwise pass
  // too early.
  await act(async () => undefined)
  expect(screen.queryByRole('dialog')).toBeNull()
})
