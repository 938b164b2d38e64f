/*
 * Opens the approval editor in its real dialog and drives it as a user would, by entering text,
 * pressing the word for unlimited, picking a preset and confirming. The enter helper returns the
 * field's text and whether confirming is possible, and each entry starts from the state that the
 * one before has left.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { showApproveEditor } from './showApproveEditor'

it('approves the amount that was typed or pasted in place of an unlimited one', async () => {
  const onSubmit = vi.fn()
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <i>ready</i>
    </ThemeProvider>,
  )
  await screen.findByText('ready')
  act(() =>
    showApproveEditor({ allowance: '', isUnlimited: true, tokenDecimals: 6, tokenSymbol: 'USDX', onSubmit }),
  )
  const field = await screen.findByRole<HTMLInputElement>('textbox')
  // Read from the field, so the test doesn't depend on how the word is translated.
  const word = field.value
  const confirm = screen.getByRole('button', { name: 'Confirm' })
  const enter = (value: string) => {
    fireEvent.change(field, { target: { value } })
    return [field.value, confirm.getAttribute('aria-disabled') !== 'true']
  }
  // What was pasted in its place can't be read, and is no leave to take all.
  expect(enter('500 USDX')).toEqual(['', false])
  // The paste has left an empty amount; the first entries below need the word back in the field.
  fireEvent.click(screen.getByRole('button', { name: word }))
  // A letter after the word changes nothing, while a digit replaces it. The seventh decimal is
  // cut, as the token has 6. "1,234" can't be confirmed as typed, but 1234 is then offered as a
  // choice and pressed below.
  expect([`${word}x`, `${word}5`, '1,234.5678901', '1.2.3', '', '1,234'].map(enter)).toEqual([
    [word, true],
    ['5', true],
    ['1,234.567890', true],
    ['1.2.3', false],
    ['', false],
    ['1,234', false],
  ])
  fireEvent.click(await screen.findByRole('button', { name: '1234' }, { timeout: 5000 }))
  expect(field.value).toBe('1234')
  fireEvent.click(confirm)
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith({ allowance: '1234', isUnlimited: false })
})
