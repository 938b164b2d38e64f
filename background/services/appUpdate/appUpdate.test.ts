/*
 * Runs the update service against a mocked server call and a partly faked clock. The first group
 * covers checks for a new version: what an answer does to the stored record, when the server is
 * asked, and which steps a check may not disturb. The second covers a download: its time limit, a
 * restart halfway, and the text shown for each failure. The tests share one persisted atom, so the
 * hooks reset it around each of them and setUp writes the starting record into it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { appUpdatePersistAtom } from '@background/states/atoms'
import type { AppUpdateInfo } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EAppUpdateStatus, EUpdateStrategy } from '@shared/enums/appUpdate'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { UpdateOffer } from '@shared/types/updateOffer'

const MINUTE = 60_000
const { done, notify, ready, downloadPackage, downloadPackageFailed, verifyPackage } = EAppUpdateStatus
const newer: UpdateOffer = { version: '99.0.0', updateStrategy: EUpdateStrategy.force, fileSize: 5 }

beforeEach(async () => {
  await appUpdatePersistAtom.set(JOTAI_RESET)
  // Just these three are faked, so other scheduling, such as setInterval, still runs in real time.
  // Tests move the clock by hand, and Date stands still in between.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
})
afterEach(async () => {
  // Going back to real timers drops the faked ones still pending, so a time limit that a test left
  // running can't fire into the record of the next one.
  vi.useRealTimers()
  vi.restoreAllMocks()
  await appUpdatePersistAtom.set(JOTAI_RESET)
})

/**
 * Lays the record over what the atom holds now, which is the initial value at a test's first call.
 * A second call without a record therefore keeps the stored state and gives a new background on
 * top of it. The returned mock answers with the newer version unless a test overrides it for one
 * call.
 */
async function setUp(record: Partial<AppUpdateInfo> = {}) {
  const { backgroundApi } = createTestBackground()
  await appUpdatePersistAtom.set((initial) => ({ ...initial, ...record }))
  const answer = vi.fn(async (): Promise<UpdateOffer> => newer)
  answerServerCalls(backgroundApi, { fetchAppUpdate: answer })
  return { service: backgroundApi.serviceAppUpdate, answer }
}

describe('looking for updates', () => {
  it('announces a newer version once, and keeps a failed step', async () => {
    const { service } = await setUp()
    const { version: previousAppVersion } = platformEnv
    // updateAt can be compared exactly, because the faked clock doesn't move between the check and
    // this line.
    expect(await service.fetchAppUpdateInfo()).toMatchObject({
      latestVersion: '99.0.0',
      status: notify,
      updateStrategy: EUpdateStrategy.force,
      fileSize: 5,
      summary: '',
      updateAt: Date.now(),
      previousAppVersion,
    })
    // From here on the status isn't done, so mergeUpdateOffer doesn't count the same offer as news
    // and leaves the failed step in place. Passing true below asks again without waiting for the
    // hour to pass.
    await service.downloadPackageFailed({})
    expect(await service.fetchAppUpdateInfo(true)).toMatchObject({
      latestVersion: '99.0.0',
      status: downloadPackageFailed,
    })
  })

  it('stores nothing of an answer that no offer has', async () => {
    const { service, answer } = await setUp({ latestVersion: '98.0.0', status: downloadPackageFailed })
    // The number as version and the object as summary have the wrong type, and downloadedEvent is
    // no field of an offer, so readUpdateOffer drops all three. Only jsBundleVersion '7' gets
    // through. The version then falls back to the stored 98.0.0 and the summary to an empty text.
    const lie = { version: 5, summary: {}, jsBundleVersion: '7', downloadedEvent: { downloadedFile: '/a' } }
    // JSON.parse returns any, which lets the wrongly typed answer past the compiler.
    answer.mockResolvedValueOnce(JSON.parse(JSON.stringify(lie)))
    const record = await service.fetchAppUpdateInfo()
    expect(record).toMatchObject({ latestVersion: '98.0.0', summary: '', jsBundleVersion: '7' })
    expect(record.downloadedEvent).toBeUndefined()
  })

  it('asks at the first call, when told to, and after an hour, then by itself again', async () => {
    const { service, answer } = await setUp()
    // Clears the earlier calls first, so the result is the number of requests that this one check
    // made: 0 or 1.
    const check = async (forceUpdate?: boolean) => {
      answer.mockClear()
      await service.fetchAppUpdateInfo(forceUpdate)
      return answer.mock.calls.length
    }
    expect([await check(), await check(), await check(true)]).toEqual([1, 0, 1])
    // This moves Date without firing timers, so the request counted next comes from the call
    // itself and not from a scheduled check.
    vi.setSystemTime(Date.now() + 61 * MINUTE)
    expect(await check()).toBe(1)

    answer.mockClear()
    // The next check that runs by itself fails. It comes between 59 and 90 minutes after the last
    // one, and the second call expected at the end shows that a failure doesn't stop the schedule.
    answer.mockRejectedValueOnce(new Error('offline'))
    await vi.advanceTimersByTimeAsync(59 * MINUTE)
    expect(answer).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(31 * MINUTE)
    expect(answer).toHaveBeenCalledOnce()
    await vi.advanceTimersByTimeAsync(90 * MINUTE)
    expect(answer).toHaveBeenCalledTimes(2)
  })

  it.each([
    [newer, downloadPackage],
    [{}, downloadPackage],
    [newer, verifyPackage],
    [{}, verifyPackage],
    [newer, ready],
  ])('leaves an update alone that the user has begun: offer %j, %s', async (offer, status) => {
    const { service, answer } = await setUp({ latestVersion: '98.0.0', status: notify })
    // The user's step is stored while the request is still in flight. The service must therefore
    // look at the record again once the answer is there: going by the older one, it would write
    // 99.0.0 for the newer offer, or done for the empty one, over a running update.
    answer.mockImplementationOnce(async () => {
      await appUpdatePersistAtom.set((record) => ({ ...record, status }))
      return offer
    })
    expect(await service.fetchAppUpdateInfo()).toMatchObject({ latestVersion: '98.0.0', status })
    // Even a forced check sends no request during these steps, so the count stays at the one call
    // from before.
    expect(await service.fetchAppUpdateInfo(true)).toMatchObject({ latestVersion: '98.0.0', status })
    expect(answer).toHaveBeenCalledOnce()
  })

  it('is done when the server has none, and when the new version runs', async () => {
    const { service, answer } = await setUp({ latestVersion: '98.0.0', status: downloadPackageFailed })
    answer.mockResolvedValueOnce({})
    const { version: latestVersion, bundleVersion: jsBundleVersion } = platformEnv
    const { manual: updateStrategy } = EUpdateStrategy
    const none = { latestVersion, jsBundleVersion, updateStrategy, updateAt: 0, summary: '', status: done }
    // With toEqual, a defined field left over from the old update would fail the test, which
    // toMatchObject would let pass.
    expect(await service.fetchAppUpdateInfo()).toEqual(none)

    const downloadedEvent = { downloadedFile: '/a' }
    // The stored version is the one that runs already, as after an installation, so
    // refreshUpdateStatus has to clear the ready step and the downloaded file.
    await appUpdatePersistAtom.set({ ...none, status: ready, updateAt: 5, downloadedEvent })
    await service.refreshUpdateStatus()
    expect(await service.getUpdateInfo()).toMatchObject({
      status: done,
      updateAt: 0,
      downloadedEvent: undefined,
    })
  })
})

describe('a download', () => {
  it('has failed after half an hour without a result, and only then', async () => {
    const { service } = await setUp({ latestVersion: '99.0.0' })
    await service.downloadPackage()
    await vi.advanceTimersByTimeAsync(20 * MINUTE)
    // Starting again restarts the half hour. 40 minutes after the first start, only 20 have passed
    // since this one, so the download still runs; 10 more make it fail.
    await service.downloadPackage()
    await vi.advanceTimersByTimeAsync(20 * MINUTE)
    expect(await service.getUpdateStatus()).toBe(downloadPackage)
    await vi.advanceTimersByTimeAsync(10 * MINUTE)
    expect(await service.getUpdateInfo()).toMatchObject({
      status: downloadPackageFailed,
      errorText: 'update_download_timed_out_check_connection',
    })

    // A failed download can be started again. Reaching ready ends the time limit, so 40 more
    // minutes change nothing.
    await service.downloadPackage()
    await service.updateDownloadedEvent({ downloadedFile: '/a' })
    await service.readyToInstall()
    await vi.advanceTimersByTimeAsync(40 * MINUTE)
    expect(await service.getUpdateStatus()).toBe(ready)
    expect(await service.getDownloadEvent()).toEqual({ downloadedFile: '/a' })
  })

  it.each([
    [downloadPackage, downloadPackageFailed],
    [verifyPackage, downloadPackageFailed],
    [ready, ready],
  ])('that the end of the app cut off at %s is at the next start: %s', async (status, expected) => {
    // The first background only leaves its record in the atom. The second finds it there, as the
    // app does when it starts again, and init decides what becomes of the interrupted step.
    await setUp({ latestVersion: '99.0.0', status })
    const { service } = await setUp()
    await service.init()
    expect(await service.getUpdateStatus()).toBe(expected)
  })

  // The same message can read differently by step: 'Disk full' is passed on for the package, but
  // becomes the text about an unstable network for downloadASCFailed. '404' and '500' are matched
  // as numbers, the abort message anywhere in the text, and 'Cannot download' only at its start.
  it.each([
    ['downloadPackageFailed', '404', 'update_server_not_responding_try_later'],
    ['downloadPackageFailed', 'Cannot download it', 'update_server_not_responding_try_later'],
    [
      'downloadPackageFailed',
      'x Software caused connection abort',
      'update_network_instability_check_connection',
    ],
    ['downloadPackageFailed', undefined, 'update_network_exception_check_connection'],
    ['downloadPackageFailed', 'Disk full', 'Disk full'],
    ['downloadASCFailed', '500', 'update_server_not_responding_try_later'],
    ['downloadASCFailed', 'Disk full', 'update_network_instability_check_connection'],
    ['verifyASCFailed', undefined, 'update_signature_verification_failed_alert_text'],
    ['verifyASCFailed', 'Wrong key', 'Wrong key'],
    ['verifyPackageFailed', 'PACKAGE_NAME_MISMATCH', 'update_package_name_mismatch'],
    ['verifyPackageFailed', undefined, 'update_installation_not_safe_alert_text'],
  ] as const)('that ends as %s with "%s" says %s', async (operation, message, errorText) => {
    const { service } = await setUp()
    // The name serves both as the method to call and as the status expected afterwards. The const
    // assertion on the table keeps the names literal, so that this lookup type-checks.
    await service[operation]({ message })
    expect(await service.getUpdateInfo()).toMatchObject({ status: operation, errorText })
  })
})
