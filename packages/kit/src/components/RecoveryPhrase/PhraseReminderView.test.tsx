/*
 * Renders the reminder while the browser's question about lasting storage is still open, and
 * expects the warning to go once it is answered with yes.
 */
import { screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { renderPage } from '@kit/testing/renderPage'
import { createLastingStorage } from '@platform/browser/lastingStorage'
import { platform } from '@platform/index'
import { PhraseReminderView } from './PhraseReminderView'

test('the browser may delete a wallet until the user has answered its own question', async () => {
  let isAllowed = false
  let answer: (isYes: boolean) => void = vi.fn()
  const persist = () => new Promise<boolean>((resolve) => (answer = resolve))
  vi.stubGlobal('navigator', { storage: { persist, persisted: async () => isAllowed } })
  const storage = createLastingStorage()
  // The stub stands only while the storage is created, so the page itself renders with the real
  // `navigator`.
  vi.unstubAllGlobals()
  vi.spyOn(platform.lastingStorage, 'isGranted').mockImplementation(storage.isGranted)
  vi.spyOn(platform.lastingStorage, 'whenAnswered').mockImplementation(storage.whenAnswered)
  renderPage(() => <PhraseReminderView onShow={vi.fn()} />)
  await screen.findByText(/This browser may delete what it stores/)
  // Comes before the answer, so that whoever asks `persisted` afterwards already finds the grant.
  isAllowed = true
  answer(true)
  await waitFor(() => expect(screen.queryByText(/This browser may delete/)).toBeNull())
})
