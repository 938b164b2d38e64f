/*
 * Checks how an exported file is named and what the export hook answers when sharing succeeds, is
 * dismissed or fails. Server and share sheet are mocked, but the file goes through
 * `platform.files` and is read back from there.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { platform } from '@platform/index'
import { EExportSubject, EExportTimeRange } from '@shared/enums/exportInvites'
import { nameExport } from './nameExport'
import { useExportInviteData } from './useExportInviteData'

const request = { subject: EExportSubject.HardwareSales, timeRange: EExportTimeRange.All }

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

// A path is cut to its last part, with either kind of slash. Where no usable name is left, as with
// `..` or `folder/`, one is built from subject, range and time.
it.each([
  ['rewards.csv', 'rewards.csv'],
  ['../../a.csv', 'a.csv'],
  ['C:\\files\\a.csv', 'a.csv'],
  [undefined, 'invite_data_HardwareSales_all_20250307_140502.csv'],
  ['..', 'invite_data_HardwareSales_all_20250307_140502.csv'],
  ['folder/', 'invite_data_HardwareSales_all_20250307_140502.csv'],
])('saves what the server calls %s as %s', (proposed, name) => {
  // Months count from 0, so 2 is March and the stamp reads `20250307_140502`.
  expect(nameExport({ ...request, proposed, now: new Date(2025, 2, 7, 14, 5, 2) })).toBe(name)
})

it('tells a file that was handed over from one that was not', async () => {
  const answer = vi.spyOn(backgroundApiProxy, 'callBackground')
  const share = vi.spyOn(platform.sharing, 'shareFile').mockResolvedValue('shared')
  const { result } = renderHook(useExportInviteData)
  const run = (data: string) => {
    answer.mockResolvedValueOnce({ data, filename: 'a.csv' })
    return act(() => result.current.exportInviteData(request))
  }
  expect(await run('a,b')).toBe(true)
  expect(await platform.files.readText(`${platform.files.cacheFolder}/a.csv`)).toBe('a,b')
  await expect(run('')).rejects.toThrow('No data to export')
  // Closing the share sheet is an answer and gives `false`, whereas a share that fails rejects.
  share.mockResolvedValueOnce('dismissed')
  expect(await run('a,b')).toBe(false)
  share.mockRejectedValueOnce(new Error('No space'))
  await expect(run('a,b')).rejects.toThrow('No space')
  expect(result.current.isExporting).toBe(false)
})
