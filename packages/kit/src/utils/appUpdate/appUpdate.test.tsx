/*
 * Checks the package download and its progress display with the platform's installer mocked. The
 * first test follows the returned path and the refusals; the second plays the installer's events
 * by hand under fake timers.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import type { PackageDownloadEvent } from '@platform/ports/packageInstaller'
import { downloadPackage } from './downloadPackage'
import { useDownloadProgress } from './useDownloadProgress'

const { packageInstaller } = platform

afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('downloads a package into its folder, where the system takes packages', async () => {
  const update = { downloadUrl: 'https://a.example/app', latestVersion: '../6.0.0' }
  // The installer isn't mocked yet and takes no packages here, so the result is an empty name.
  expect(await downloadPackage(update)).toEqual({ downloadedFile: '' })

  vi.spyOn(packageInstaller, 'isSupported').mockResolvedValue(true)
  const download = vi.spyOn(packageInstaller, 'download').mockResolvedValue()
  // Neither a missing nor an unencrypted address may reach the installer; the single expected
  // `download` call below proves it.
  for (const downloadUrl of [undefined, 'http://a.example/app'])
    await expect(downloadPackage({ ...update, downloadUrl })).rejects.toThrow(
      'Invalid version or downloadUrl',
    )
  const { downloadedFile } = await downloadPackage(update)
  // The slash in '../6.0.0' is encoded as %2F, so the version stays one file name within the
  // folder.
  expect(downloadedFile).toBe(`${platform.files.cacheFolder}/packages/..%2F6.0.0.apk`)
  const expected = { url: update.downloadUrl, path: downloadedFile, title: 'Downloading' }
  expect(download).toHaveBeenCalledExactlyOnceWith(expected)
})

it('shows how far a download is, at most every 10 ms', () => {
  vi.useFakeTimers()
  let tell: (event: PackageDownloadEvent) => void = () => undefined
  const unsubscribe = vi.fn()
  vi.spyOn(packageInstaller, 'subscribe').mockImplementation((listener) => {
    tell = listener
    return unsubscribe
  })
  const { result, unmount } = renderHook(() => useDownloadProgress())
  const report = (progress: number) => tell({ type: 'progress', progress })
  const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms))
  report(10)
  // This arrives while the timer of the first report runs, so it only replaces the value: after 10
  // ms 42.9 shows as 42, and 10 never does.
  report(42.9)
  pass(9)
  expect(result.current).toBe(0)
  pass(1)
  expect(result.current).toBe(42)
  report(50)
  // Another type of event drops the pending 50, so the progress is still 0 after the time has
  // passed.
  act(() => tell({ type: 'start' }))
  pass(10)
  expect(result.current).toBe(0)
  unmount()
  expect(unsubscribe).toHaveBeenCalledOnce()
})
