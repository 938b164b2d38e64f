/*
 * Tests the update steps against the real service state, with the platform's installer replaced by
 * spies. Most cases start downloadPackage and read the status it leaves in the persisted atom:
 * after a failure, a retry, a late end or a restart. The last two check the download request and
 * the display of the steps without running an update.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appUpdatePersistAtom } from '@background/states/atoms'
import { EStepItemStatus } from '@components/index'
import { platform } from '@platform/index'
import { EAppUpdateStatus as Status, EUpdateFileType, EUpdateStrategy } from '@shared/enums/appUpdate'
import { buildDownloadRequest } from './actions/buildDownloadRequest'
import { downloadPackage } from './actions/updateActions'
import { checkIsUnderWay, getStepStatus } from './parts/updateSteps'

const { packageInstaller } = platform
const offer = {
  latestVersion: '999.0.0',
  downloadUrl: 'https://a.example/app',
  status: Status.notify,
  updateStrategy: EUpdateStrategy.manual,
  updateAt: 0,
}

// Each test starts from the same offer and an installer whose steps all succeed; a test then
// changes just the step it is about.
beforeEach(async () => {
  await appUpdatePersistAtom.set(offer)
  vi.spyOn(packageInstaller, 'isSupported').mockResolvedValue(true)
  for (const step of ['download', 'downloadSignature', 'verifySignature', 'verifyPackage'] as const)
    vi.spyOn(packageInstaller, step).mockResolvedValue()
})
afterEach(() => vi.restoreAllMocks())

const readStatus = async () => (await appUpdatePersistAtom.get()).status

// Each row pairs the installer's step that fails with the status that must be kept for it.
it.each([
  ['download', Status.downloadPackageFailed],
  ['downloadSignature', Status.downloadASCFailed],
  ['verifySignature', Status.verifyASCFailed],
  ['verifyPackage', Status.verifyPackageFailed],
] as const)('a package that fails at %s is never ready, and can be fetched anew', async (step, failed) => {
  // Fails once and then falls back to the success set in beforeEach, so the second downloadPackage
  // can reach ready.
  vi.mocked(packageInstaller[step]).mockRejectedValueOnce(new Error('wrong'))
  await downloadPackage()
  expect(await readStatus()).toBe(failed)
  await downloadPackage()
  expect(await readStatus()).toBe(Status.ready)
})

it.each([undefined, new Error('wrong')])(
  'drops a download that ends after its retry began: %s',
  async (error) => {
    // Holds one function for each download begun, so the test decides when and how each ends: with
    // an error it rejects, without one it resolves.
    const ends: ((error?: Error) => void)[] = []
    vi.mocked(packageInstaller.download).mockImplementation(
      () => new Promise((resolve, reject) => ends.push((failure) => (failure ? reject(failure) : resolve()))),
    )
    const first = downloadPackage()
    await vi.waitFor(() => expect(ends).toHaveLength(1))
    // The first download is given up while its promise is still open, as happens when one takes
    // too long.
    await backgroundApiProxy.serviceAppUpdate.downloadPackageFailed({})
    const second = downloadPackage()
    await vi.waitFor(() => expect(ends).toHaveLength(2))
    // The first download ends late, once well and once with an error. In both cases the status
    // must still be that of the second, which is running.
    ends[0]?.(error)
    await first
    expect(await readStatus()).toBe(Status.downloadPackage)
    ends[1]?.()
    await second
    expect(await readStatus()).toBe(Status.ready)
  },
)

it('fails at once where the system takes no packages', async () => {
  vi.mocked(packageInstaller.isSupported).mockResolvedValue(false)
  await downloadPackage()
  expect(await readStatus()).toBe(Status.downloadPackageFailed)
})

it('a check that the end of the app cut off has failed', async () => {
  // A promise that never settles holds the update at its last check, as if the app had ended
  // there.
  vi.mocked(packageInstaller.verifyPackage).mockReturnValue(new Promise(() => undefined))
  void downloadPackage()
  await vi.waitFor(async () => expect(await readStatus()).toBe(Status.verifyPackage))
  // Starts the service anew over the kept status. No work can be running after a restart, so
  // verifyPackage must turn into a failure that offers a retry.
  await backgroundApiProxy.backgroundApi.serviceAppUpdate.init()
  expect(await readStatus()).toBe(Status.downloadPackageFailed)
})

it('asks for new scripts with their own proofs, and for a package without any', () => {
  const jsBundle = { downloadUrl: 'https://a.example/js', fileSize: 5, sha256: 'digest', signature: 'signed' }
  const source = { record: { ...offer, jsBundle, jsBundleVersion: '7' }, headers: {} }
  const request = (fileType: EUpdateFileType) => buildDownloadRequest({ ...source, fileType })
  expect(request(EUpdateFileType.jsBundle)).toMatchObject(jsBundle)
  const { downloadUrl } = offer
  // The offer has no fileSize, so the request falls back to 0.
  const ofPackage = { downloadUrl, fileSize: 0, sha256: '', signature: '' }
  expect(request(EUpdateFileType.appPackage)).toMatchObject(ofPackage)
})

it('shows how far each step has come', () => {
  const list = (status: Status) => [0, 1, 2, 3].map((step) => getStepStatus({ step, status }))
  const { Done, Failed, Inactive, Loading } = EStepItemStatus
  // The four places are download, signature download, signature check and package check. In
  // verifyASC the first two are done and the third is loading.
  expect(list(Status.notify)).toEqual([Inactive, Inactive, Inactive, Inactive])
  expect(list(Status.verifyASC)).toEqual([Done, Done, Loading, Inactive])
  expect(list(Status.verifyPackageFailed)).toEqual([Done, Done, Done, Failed])
  expect(list(Status.ready)).toEqual([Done, Done, Done, Done])
  const { notify, verifyASC, verifyASCFailed, ready, manualInstall } = Status
  // A ready update counts as under way, so it isn't fetched again; an offer, a failure and a
  // manual install don't count.
  expect([notify, verifyASC, verifyASCFailed, ready, manualInstall].filter(checkIsUnderWay)).toEqual([
    verifyASC,
    ready,
  ])
})
