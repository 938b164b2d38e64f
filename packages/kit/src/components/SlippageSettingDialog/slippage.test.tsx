/*
 * Checks the slippage field at two levels: first the bare rule for which texts may stand in it,
 * then the whole dialog as a user goes through it. The second test is one long path, from
 * automatic to custom, through many inputs, into another locale and finally to saving, so each
 * part builds on the state left by the one before.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Dialog } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { en } from '@shared/locale/en'
import SlippageSettingDialog from './index'
import { validateAmountInput } from './validateAmountInput'

const { AUTO, CUSTOM } = ESwapSlippageSegmentKey

it('lets an amount be typed digit by digit, and nothing else', () => {
  const accepted = ['', '0', '0.', '1.', '1.123456']
  const rejected = ['00', '01', '.5', '1.1234567', '-1', '1e5', '1,5', ' 1']
  // Filtering both lists together proves two things at once: each accepted text passes, and no
  // rejected one does.
  expect([...accepted, ...rejected].filter((text) => validateAmountInput(text))).toEqual(accepted)
  expect(['1.23', '1.234'].map((text) => validateAmountInput(text, 2))).toEqual([true, false])
})

it('shows each slippage as it is typed, and saves only one that can be meant', async () => {
  const onSave = vi.fn()
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <i>ready</i>
    </ThemeProvider>,
  )
  // The overlay container has to be mounted before a dialog is shown from outside the tree.
  await screen.findByText('ready')
  const now = { key: AUTO, value: 0.5 }
  act(() => {
    Dialog.show({
      renderContent: <SlippageSettingDialog swapSlippage={now} autoValue={0.5} onSave={onSave} />,
    })
  })
  const save = await screen.findByRole('button', { name: 'Save' })
  // Looked up anew each time, because switching the segment remounts the input and an element
  // found earlier would be detached.
  const field = () => screen.getByRole<HTMLInputElement>('textbox')
  expect([field().value, field().readOnly]).toEqual(['0.5', true])
  fireEvent.click(screen.getByRole('radio', { name: 'Custom' }))
  expect([field().readOnly, document.activeElement === field()]).toEqual([false, true])
  // Returns what the field shows after the change and whether saving is possible.
  const type = (value: string) => {
    fireEvent.change(field(), { target: { value } })
    return [field().value, save.getAttribute('aria-disabled') !== 'true']
  }
  // The order matters, since a refused key press leaves the text of the step before: "1.x" keeps
  // "1.", and "0.055" keeps "0.05". A text that differs by more than a key press, such as "0.5 %",
  // empties the field.
  const steps = [
    '1.',
    '1.x',
    '',
    '0',
    '0.0',
    '0.05',
    '0.055',
    '1.05',
    '1.0',
    '0.5 %',
    '50',
    '.',
    '.5',
    '1,',
    '1,500',
    '١٫٥',
  ]
  expect(steps.map(type)).toEqual([
    ['1.', true],
    ['1.', true],
    ['', false],
    ['0', true],
    ['0.0', true],
    ['0.05', true],
    ['0.05', true],
    ['1.05', true],
    // With 1 in its place, a 6 would make it 16.
    ['1.0', true],
    ['', false],
    ['50', false],
    ['0.', true],
    ['0.5', true],
    ['1.', true],
    // Neither one and a half nor 1500 for sure.
    ['', false],
    ['1.5', true],
  ])
  // The messages stay English, so only the way numbers are written changes: "1.25" now shows as
  // "1,25".
  appLocale.setLocale('de', en)
  onTestFinished(() => appLocale.setLocale('en', en))
  expect(['0,5', '1.25'].map(type)).toEqual([
    ['0,5', true],
    ['1,25', true],
  ])
  fireEvent.click(save)
  // Saved as a number with a dot, whatever the locale shows.
  await waitFor(() => expect(onSave).toHaveBeenCalledExactlyOnceWith({ key: CUSTOM, value: 1.25 }))
})
