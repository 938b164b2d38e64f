import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { InfoIcon } from './InfoIcon'

it.each([
  { tooltip: undefined, opened: undefined },
  { tooltip: 'Paid each hour', opened: 'Info' },
  { tooltip: { title: 'Funding', content: 'Paid each hour' }, opened: 'Funding' },
])('takes presses, and explains $tooltip under "$opened"', async ({ tooltip, opened }) => {
  window.innerWidth = 390
  const onPress = vi.fn()
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <InfoIcon onPress={onPress} tooltip={tooltip} />
    </ThemeProvider>,
  )
  fireEvent.click(await screen.findByRole('button'))
  expect(onPress).toHaveBeenCalledOnce()
  if (opened) {
    await screen.findByText('Paid each hour')
    expect(screen.getByRole('heading').textContent).toBe(opened)
  }
})
