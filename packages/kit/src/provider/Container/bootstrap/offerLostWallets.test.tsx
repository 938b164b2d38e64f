/*
 * Checks both answers to the offer of lost wallets by pressing through the rendered dialogs, with
 * only the background calls replaced. Before each test the offer is opened over a fresh render,
 * with one wallet named Savings. The first test goes through a wrong and a right passcode to the
 * import, the second through the confirmation that precedes the deletion.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import type { TransferData, TransferHDWallet } from '@shared/types/transferData'
import { offerLostWallets } from './offerLostWallets'

const wallet: TransferHDWallet = {
  id: 'hd-2',
  name: 'Savings',
  type: 'hd',
  backuped: false,
  nextIds: {},
  accounts: [],
  accountIds: [],
  accountIdsLength: 0,
  indexedAccountUUIDs: [],
  indexedAccountUUIDsLength: 0,
  version: 1,
}
const data: TransferData = {
  isWatchingOnly: false,
  privateData: { wallets: { 'hd-2': wallet }, importedAccounts: {}, watchingAccounts: {}, credentials: {} },
}
const giveUp = vi.fn()
const startImport = vi.fn(() => ({ success: true, errorsInfo: [] }))
/**
 * Keyed by service and method. Only 654321 opens the credential, so the passcode that
 * promptPasswordVerify returns fails the check, and the flow has to ask for another.
 */
const answers: Record<string, (args: { text: string; password: string }) => unknown> = {
  'serviceDBBackup.giveUpLostWallets': giveUp,
  'servicePassword.promptPasswordVerify': () => ({ password: 'today’s' }),
  'servicePassword.encodeSensitiveText': ({ text }) => text,
  'serviceVudadTransfer.getSelectedTransferData': () => ({
    wallets: [{ id: 'hd-2', item: wallet, credential: 'sealed' }],
    importedAccounts: [],
    watchingAccounts: [],
  }),
  'serviceVudadTransfer.verifyCredentialCanBeDecrypted': ({ password }) => password === '654321',
  'serviceVudadTransfer.startImport': startImport,
}

beforeEach(() => {
  // A name without an entry resolves to undefined. Object() turns missing arguments into {}, so
  // that an answer can destructure them.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name: string, args) =>
    answers[name]?.(Object(args)),
  )
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
    </ThemeProvider>,
  )
  act(() => offerLostWallets({ data, madeAt: Date.now() }))
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const press = async (name: string) => {
  const button = await screen.findByRole('button', { name })
  // The button may be there before it is enabled, and a click at that time could be lost.
  await expect.poll(() => button.getAttribute('aria-disabled')).not.toBe('true')
  fireEvent.click(button)
}

test('lost wallets come back with the passcode of their time', async () => {
  await screen.findByText(/Savings/)
  await press('Restore wallets')
  const field = await screen.findByLabelText('Passcode of this backup', { selector: 'input' })
  // The order counts: the wrong passcode must leave the import uncalled and show its error, then
  // the right one brings the calls to 1 in the same field.
  for (const [value, calls] of [
    ['111111', 0],
    ['654321', 1],
  ] as const) {
    fireEvent.change(field, { target: { value } })
    await press('Continue')
    if (calls === 0) await screen.findByText('Incorrect passcode')
    await expect.poll(() => startImport.mock.calls.length).toBe(calls)
  }
  expect(startImport).toHaveBeenCalledWith(expect.objectContaining({ password: '654321' }))
})

test('their copy is deleted only after a second word', async () => {
  await press('Delete')
  await screen.findByText(/bring them back: Savings/)
  expect(giveUp).not.toHaveBeenCalled()
  // Both dialogs call their button Delete. findByRole refuses several matches, so this waits until
  // only one is left.
  await press('Delete')
  await expect.poll(() => giveUp.mock.calls.length).toBe(1)
})
