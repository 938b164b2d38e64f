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
  const word = field.value
  const seen = [`${word}x`, `${word}5`, '1,234', '1,234.5678901', '1,2'].map((value) => {
    fireEvent.change(field, { target: { value } })
    return field.value
  })
  expect(seen).toEqual([word, '5', '1234', '1234.567890', '1234.567890'])
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }))
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith({ allowance: '1234.567890', isUnlimited: false })
})
