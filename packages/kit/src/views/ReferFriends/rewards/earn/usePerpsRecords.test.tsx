/*
 * Tests how usePerpsRecords deals with late answers and partly failed refreshes. The background
 * call is replaced by promises that the test settles itself, so it decides the order in which
 * answers arrive. Requests gather in asked, and setUp gives the helpers that change the filter,
 * refresh, answer and read the sums.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { EExportTimeRange } from '@shared/enums/exportInvites'
import { KelvraError } from '@shared/errors'
import { usePerpsRecords } from './usePerpsRecords'

const { All, OneMonth } = EExportTimeRange

/** What was asked for, and how the test answers it. */
let asked: { timeRange: string; list: string; answer: (fiatValue: string | Error) => void }[] = []

beforeEach(() => {
  asked = []
  // The request for the total list passes no status, so it is noted as 'all'; the other one comes
  // with 'AVAILABLE'.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (_name, timeRange, _inviteCode, status = 'all') =>
      new Promise((resolve, reject) => {
        // An Error makes the request fail, and a string becomes the sum of an otherwise empty
        // answer.
        const answer = (result: string | Error) =>
          result instanceof Error ? reject(result) : resolve({ fiatValue: result, items: [], total: 0 })
        asked.push({ timeRange: String(timeRange), list: String(status), answer })
      }),
  )
})
afterEach(() => {
  // Unmounts the hook while the mock is still in place, so nothing reaches the real background
  // call.
  cleanup()
  vi.restoreAllMocks()
})

function setUp() {
  const { result, rerender } = renderHook((timeRange: EExportTimeRange) => usePerpsRecords({ timeRange }), {
    initialProps: All,
  })
  return {
    filter: rerender,
    // The refresh isn't awaited: it can't finish before the test has answered, so waiting here
    // would hang.
    refresh: () => act(async () => void result.current.refresh()),
    // Takes the newest matching request, as a refresh asks for the same list again. If none
    // matches, nothing happens, so a mistyped name shows up only in the later expectations.
    answer: (timeRange: string, list: string, answer: string | Error) =>
      act(async () =>
        asked.findLast((call) => call.timeRange === timeRange && call.list === list)?.answer(answer),
      ),
    read: () => [result.current.recordsAvailable?.fiatValue, result.current.recordsTotal?.fiatValue],
  }
}

it('drops what comes too late for the former filter', async () => {
  const { filter, answer, read } = setUp()
  // The two requests for All are still open at this point, and are answered last.
  filter(OneMonth)
  await answer(OneMonth, 'AVAILABLE', '1')
  await answer(OneMonth, 'all', '2')
  await answer(All, 'AVAILABLE', '30')
  await answer(All, 'all', '40')
  // The 30 and 40 of the former filter must not replace these.
  expect(read()).toEqual(['1', '2'])
})

it('says which list couldn’t be refreshed, and keeps it', async () => {
  // Watched from before the first load, so the later counts also prove that loading by itself
  // shows no message.
  const success = vi.spyOn(Toast, 'success')
  const error = vi.spyOn(Toast, 'error')
  const { refresh, answer, read } = setUp()
  await answer(All, 'AVAILABLE', '1')
  await answer(All, 'all', '2')

  await refresh()
  await answer(All, 'AVAILABLE', new KelvraError('The server is busy'))
  await answer(All, 'all', '3')
  // The failed list keeps its 1 from before, while the other moves on from 2 to 3.
  expect(read()).toEqual(['1', '3'])
  // Names just the list that failed, with the text of its tab, and gives the error's own message.
  expect(error).toHaveBeenCalledExactlyOnceWith({
    title: 'Couldn’t refresh: Not paid out yet',
    message: 'The server is busy',
  })
  expect(success).not.toHaveBeenCalled()

  await refresh()
  await answer(All, 'AVAILABLE', '4')
  await answer(All, 'all', '5')
  // One message for both lists together, and none left over from the refresh before.
  expect(success).toHaveBeenCalledOnce()
  expect(read()).toEqual(['4', '5'])
})
