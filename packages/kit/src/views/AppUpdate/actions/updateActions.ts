/*
 * Runs an update through four steps: fetch the package, fetch its signature, verify the signature,
 * verify the package. Each step starts the next one when it succeeds, so a call to any of them
 * goes on to the end or to the first failure. The service is told of a step before the work
 * starts, which lets the kept status name the step that is running. The steps pass the file on
 * through the service's download event, not through arguments.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { downloadPackage as fetchPackage } from '@kit/utils/appUpdate/downloadPackage'
import { platform } from '@platform/index'
import { EUpdateFileType, EUpdateStrategy } from '@shared/enums/appUpdate'
import { KelvraLocalError } from '@shared/errors'
import { getUpdateFileType } from '@shared/helpers/getUpdateFileType'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { getRequestHeaders } from '@shared/request/requestHeaders'
import { buildDownloadRequest } from './buildDownloadRequest'

type Failure = { message?: string }

const { serviceAppUpdate } = backgroundApiProxy
const { packageInstaller } = platform

const toError = (error: unknown): Error => (error instanceof Error ? error : new Error(String(error)))

/**
 * Counts the downloads begun. If the first holds 1 and a retry raises this to 2, the first sees 1
 * !== 2 and knows that it was replaced.
 */
let latestDownload = 0

/** Does one step of an update. A failure is kept for the page that shows the steps. */
async function take(
  work: () => Promise<void>,
  fail: (failure: Failure) => Promise<void>,
  isReplaced = () => false,
): Promise<boolean> {
  // Work that throws turns into false, which stops the chain. Errors from fail or getUpdateInfo
  // are thrown outside the try and reach the caller.
  try {
    await work()
    return true
  } catch (error) {
    // A replaced download must leave no failure behind, or it would overwrite the status of the
    // one that runs now.
    if (isReplaced()) return false
    await fail({ message: toError(error).message })
    const { updateStrategy } = await serviceAppUpdate.getUpdateInfo()
    // Nobody has asked for an update that comes by itself.
    if (updateStrategy !== EUpdateStrategy.seamless) {
      Toast.error({ title: appLocale.intl.formatMessage({ id: ETranslations.global_update_failed }) })
    }
    return false
  }
}

async function getPackage(): Promise<{ url: string; path: string }> {
  // Called inside the work of a step, so a missing url or path counts as a failure of that step.
  const { downloadUrl: url, downloadedFile: path } = (await serviceAppUpdate.getDownloadEvent()) ?? {}
  if (!url || !path) throw new KelvraLocalError(ETranslations.update_update_incomplete_text)
  return { url, path }
}

/** Fetches the new version, and goes on until it is ready to be installed or a step fails. */
export async function downloadPackage(): Promise<void> {
  const { appUpdate } = defaultLogger.app
  const download = ++latestDownload
  // One that took too long may still end while the next one runs.
  const isReplaced = () => download !== latestDownload
  // One record is used for the whole step, so the file type and the request agree even if the
  // stored record changes meanwhile.
  const record = await serviceAppUpdate.getUpdateInfo()
  const fileType = getUpdateFileType(record)
  appUpdate.startCheckForUpdates(fileType, record.updateStrategy)
  const isDone = await take(
    async () => {
      await serviceAppUpdate.downloadPackage()
      const event = await serviceAppUpdate.getDownloadEvent()
      const headers = await getRequestHeaders()
      const request = buildDownloadRequest({ fileType, record, event, headers })
      appUpdate.startDownload(request)
      // New scripts come with the page itself.
      const result = fileType === EUpdateFileType.jsBundle ? undefined : await fetchPackage(request)
      appUpdate.endDownload(result ?? {})
      // Throwing is also how a replaced download leaves the step: take asks isReplaced again and
      // returns false without recording anything.
      if (isReplaced() || !result?.downloadedFile)
        throw new KelvraLocalError(ETranslations.update_update_incomplete_text)
      // This stores the file's path, which getPackage reads in each later step.
      await serviceAppUpdate.updateDownloadedEvent({ ...request, ...result })
    },
    (failure) => serviceAppUpdate.downloadPackageFailed(failure),
    isReplaced,
  )
  if (isDone) await downloadASC()
}

export async function downloadASC(): Promise<void> {
  const isDone = await take(
    async () => {
      await serviceAppUpdate.downloadASC()
      await packageInstaller.downloadSignature(await getPackage())
    },
    (failure) => serviceAppUpdate.downloadASCFailed(failure),
  )
  if (isDone) await verifyASC()
}

export async function verifyASC(): Promise<void> {
  const isDone = await take(
    async () => {
      await serviceAppUpdate.verifyASC()
      await packageInstaller.verifySignature((await getPackage()).path)
    },
    (failure) => serviceAppUpdate.verifyASCFailed(failure),
  )
  if (isDone) await verifyPackage()
}

/** The last step: only a package that passes it is ever installed. */
export async function verifyPackage(): Promise<void> {
  await take(
    async () => {
      await serviceAppUpdate.verifyPackage()
      await packageInstaller.verifyPackage((await getPackage()).path)
      // Reached after the package has passed the check, since a throw above skips it.
      await serviceAppUpdate.readyToInstall()
    },
    (failure) => serviceAppUpdate.verifyPackageFailed(failure),
  )
}
