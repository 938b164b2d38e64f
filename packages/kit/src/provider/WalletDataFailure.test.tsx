/*
 * Checks the pages for wallets that can't be read or are missing, by clicking through them as a
 * user would. Calls to the background are replaced by mocks, while the sync storage is used as it
 * is, since the path from a retry to the offer of the copy leads through it.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { appStorage } from '@shared/storage/appStorage'
import { WalletDataFailure } from './WalletDataFailure'
import { WalletDataMissing } from './WalletDataMissing'

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
  appStorage.syncStorage.clearAll()
})

/**
 * Unmounts the former page first, as a restart would: whether a retry was just made is read only
 * when the page mounts.
 */
const start = (page = <WalletDataFailure />) => {
  cleanup()
  render(<RawIntlProvider value={appLocale.intl}>{page}</RawIntlProvider>)
}

test('wallets that can not be opened are tried again before their copy is offered', async () => {
  const restart = vi.spyOn(platform.appRestart, 'restart').mockReturnValue(undefined)
  // Only the search for the copy succeeds. Restoring it throws, which leads to the text saying the
  // copy is still there.
  const call = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) => {
    if (key === 'serviceDBBackup.findLostWallets') return { madeAt: Date.UTC(2026, 4, 20, 12) }
    throw new Error('No space')
  })
  start()
  expect(screen.queryByText('Restore wallets')).toBeNull()
  fireEvent.click(screen.getByText('Try again'))
  expect(restart).toHaveBeenCalledOnce()

  // The click above has stored the time of the retry, so this start looks for the copy.
  start()
  await screen.findByText(/copy of them from May 20, 2026/)
  fireEvent.click(screen.getByText('Restore wallets'))
  await screen.findByText(/Their copy is still there/)
  expect(call).toHaveBeenLastCalledWith('serviceDBBackup.restoreLostWallets')
})

test('a copy that can not be read is deleted only after a question', async () => {
  // The search fails too, so the page for an unreadable copy is shown.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockRejectedValue(new Error('No space'))
  const onGoOn = vi.fn()
  start(<WalletDataMissing onGoOn={onGoOn} />)
  await screen.findByText('Try again')
  fireEvent.click(screen.getByText('Start without them'))
  await screen.findByText('Delete the copy?')
  expect(onGoOn).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('Delete and start anew'))
  expect(onGoOn).toHaveBeenCalledOnce()
})
