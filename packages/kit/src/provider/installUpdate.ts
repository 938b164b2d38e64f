import type { AppUpdateInfo } from '@background/states/atoms'
import { platform } from '@platform/index'
import { NotAvailable } from '@platform/ports/NotAvailable'
import { EUpdateFileType } from '@shared/enums/appUpdate'
import { getUpdateFileType } from '@shared/helpers/getUpdateFileType'

/** Hands a downloaded package to the system. */
export async function installUpdate(update: AppUpdateInfo): Promise<void> {
  const file = update.downloadedEvent?.downloadedFile
  // New scripts come with the page itself.
  if (!file || getUpdateFileType(update) === EUpdateFileType.jsBundle) {
    throw new NotAvailable({ facility: 'script updates' })
  }
  await platform.packageInstaller.install(file)
}
