/*
 * Drives `EarnActionIcon` through its rendered button, with fake timers and a fake background. A
 * case fills `answers`, renders with `show`, clicks with `press`, and then checks what reached the
 * background through `readAsked`, or what the screen shows. The mock writes each call to `asked`
 * before it answers, so calls that fail or stay pending are recorded too. `answers`, `asked` and
 * `toast` are shared by the cases and reset before each one.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Portal } from '@components/index'
import { EarnProviderMirror } from '@kit/views/Earn/EarnProviderMirror'
import { KelvraError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { appLocale } from '@shared/locale/appLocale'
import type { EarnActionRecord } from '@shared/types/earnText'
import { EarnActionIcon } from './EarnActionIcon'

/** What the background answers, by the name of the operation. */
let answers: Record<string, (query: unknown) => unknown> = {}
const asked: [name: string, query: unknown][] = []
const toast = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  asked.length = 0
  toast.mockClear()
  // The empty fee estimate carries no fiat value, so by default a claim goes through without a
  // question about its cost.
  answers = { getAccount: () => ({ address: '0xme' }), estimateFee: () => ({}) }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) => {
    asked.push([name, query])
    // The pattern drops everything up to the last dot, so a name such as
    // `serviceStaking.getAccount` is answered by `getAccount`. An operation without an answer
    // resolves to undefined.
    return answers[name.replace(/^.*\./, '')]?.(query)
  })
  appEventBus.on(EAppEventBusNames.ShowToast, toast)
})
afterEach(() => {
  cleanup()
  // The bus is shared by the whole module, so the listener must come off or it would outlive its
  // test.
  appEventBus.off(EAppEventBusNames.ShowToast, toast)
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const token = { address: '0xgold', symbol: 'tGOLD', name: 'Gold', decimals: 18, isNative: false }
const protocolInfo = {
  earnAccount: { accountId: "hd-1--m/44'/60'/0'/0/0", networkId: 'evm--1' },
  symbol: 'USDe',
  provider: 'Ethena',
}
const tokenInfo = { networkId: 'evm--1', provider: 'Ethena' }

/**
 * `more` is spread last, so a case can replace a default such as `protocolInfo` as well as add a
 * `price`.
 */
const show = (actionIcon: EarnActionRecord, more: object = {}) =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      <EarnProviderMirror>
        <EarnActionIcon {...{ actionIcon, protocolInfo, tokenInfo, token, ...more }} />
      </EarnProviderMirror>
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </RawIntlProvider>,
  )
/**
 * The async form also runs promise callbacks, so `pass(0)` lets resolved promises settle without
 * moving the clock, and `act` applies the state updates they cause.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const press = async () => {
  fireEvent.click(screen.getByRole('button', { name: 'Claim' }))
  await pass(0)
}
const isBusy = () => screen.getByRole('button', { name: 'Claim' }).getAttribute('aria-busy') === 'true'
const readAsked = (name: string) =>
  asked.flatMap(([key, query]) => (key.endsWith(name) && isPlainObject(query) ? [query] : []))

it('claims what the row has, says why it can’t, and frees the button for the newest claim only', async () => {
  let refuse = (_error: Error) => {}
  // The promise stays open until the test calls `refuse`, so time can pass while the first claim
  // is still running.
  answers.buildClaimTransaction = () => new Promise((_, reject) => (refuse = reject))
  show({ type: 'claim', text: { text: 'Claim' }, data: { balance: '1.5' } })
  await press()
  expect(readAsked('buildClaimTransaction')).toMatchObject([{ amount: '1.5', claimTokenAddress: '0xgold' }])
  await pass(4000)
  await act(async () => refuse(new KelvraError('Nothing there yet')))
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ title: 'Nothing there yet' }))
  expect(isBusy()).toBe(false)

  // The second claim starts at 4 s, so its ten seconds end at 14 s. After 9000 ms more the clock
  // is at 13 s, past the first claim's limit at 10 s, and the button must still be busy; the last
  // 1000 ms reach 14 s.
  await press()
  // The first claim's ten seconds are over now.
  await pass(9000)
  expect(isBusy()).toBe(true)
  await pass(1000)
  expect(isBusy()).toBe(false)
})

it('asks first when the fee is higher than what the reward is worth, not the deposit’s token', async () => {
  // The fee is 1. At a price of 0.5 the reward is worth 1.5 × 0.5 = 0.75, less than the fee, so
  // nothing is built yet. At 0.7 it is worth 1.05 and the claim goes straight on. With the 2000
  // from the estimate both would pass.
  answers.estimateFee = () => ({ token: { price: '2000' }, feeFiatValue: '1' })
  const actionIcon = { type: 'claim', text: { text: 'Claim' }, data: { balance: '1.5' } }
  const { unmount } = show(actionIcon, { price: '0.5' })
  await press()
  expect(readAsked('buildClaimTransaction')).toEqual([])
  for (const button of screen.queryAllByRole('button', { name: 'Cancel' })) fireEvent.click(button)
  await pass(1000)
  unmount()
  show(actionIcon, { price: '0.7' })
  await press()
  expect(readAsked('buildClaimTransaction')).toHaveLength(1)
})

it.each([
  [
    [
      { type: 'claimWithKyc', text: 'Claim' },
      { type: 'claim', text: 'Claim' },
    ],
    0,
  ],
  [[{ type: 'claim', text: 'Claim', data: { balance: '2' } }], 1],
  [[], 0],
])('asks who the user is unless the server now offers a plain claim: %j', async (buttons, claims) => {
  // The first position has no `buttons` at all, which the search has to survive.
  answers.getProtocolDetailsV2 = () => ({ portfolios: { items: [{}, { buttons }] } })
  show({ type: 'claimWithKyc', text: 'Claim' })
  await press()
  expect(readAsked('buildClaimTransaction')).toHaveLength(claims)
  // Exactly one of the two outcomes happens: one claim and no dialog, or no claim and one dialog.
  expect(screen.queryAllByText('Identity check')).toHaveLength(1 - claims)
  for (const button of screen.queryAllByRole('button', { name: 'Got it' })) fireEvent.click(button)
  await pass(1000)
})

it('signs what the server wrote as bytes, and gives it back as it was', async () => {
  const message = 'Check in, café'
  answers.buildRegisterSignMessageData = () => ({ message })
  answers.openSignMessageModal = () => 'signed'
  show({ type: 'listaCheck', text: 'Claim' })
  await press()
  // The UTF-8 bytes of the message in hex: the final é takes two of them, c3a9. The modal gets
  // this form, while the verification below must get the original text.
  const hex = '0x436865636b20696e2c20636166c3a9'
  expect(readAsked('openSignMessageModal')).toMatchObject([
    { unsignedMessage: { message: hex, payload: [hex, '0xme'] } },
  ])
  expect(readAsked('verifyRegisterSignMessage')).toMatchObject([{ message, signature: 'signed' }])
})

it('shows nothing for what it doesn’t know, and lets a watched address do nothing', () => {
  const { container } = show({ type: 'later', text: 'Later' })
  expect(container.textContent).toBe('')
  cleanup()
  // The action itself is not disabled here, so the disabled state has to come from the kind of
  // account.
  const earnAccount = { accountId: 'watching--60--0xme', networkId: 'evm--1' }
  show({ type: 'claim', text: 'Claim' }, { protocolInfo: { ...protocolInfo, earnAccount } })
  expect(screen.getByRole('button', { name: 'Claim' }).getAttribute('aria-disabled')).toBe('true')
})
