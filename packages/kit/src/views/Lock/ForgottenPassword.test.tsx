/*
 * Walks through the forgotten-password button with the background calls mocked: first the offer to
 * restore a found copy, then the way on to the reset.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Portal } from '@components/index'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ForgottenPassword } from './ForgottenPassword'

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

test('a copy that today’s passcode still opens is offered before a reset, which would erase it', async () => {
  // Only the search finds something; other calls resolve to undefined, so nothing is really
  // restored. Month 4 is May, as months count from 0, and noon UTC keeps that day in nearly all
  // time zones.
  const call = vi
    .spyOn(backgroundApiProxy, 'callBackground')
    .mockImplementation(async (name: string) =>
      name === 'serviceDBBackup.findLaterCopy' ? { madeAt: Date.UTC(2026, 4, 20, 12) } : undefined,
    )
  render(
    <ThemeProvider>
      <ForgottenPassword />
      <Portal.Container name={Portal.Constant.APP_STATE_LOCK_CONTAINER_OVERLAY} />
    </ThemeProvider>,
  )
  const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
  await press('Forgot it?')
  await screen.findByText(/May 20, 2026.* still opens/)
  // The checkbox belongs to the reset dialog, so its absence shows that the reset wasn't offered
  // first.
  expect(screen.queryByRole('checkbox')).toBeNull()
  await press('Restore wallets')
  await expect.poll(() => call.mock.lastCall?.[0]).toBe('serviceDBBackup.restoreLostWallets')

  await press('Forgot it?')
  await press('Reset app')
  await screen.findByRole('checkbox')
})
