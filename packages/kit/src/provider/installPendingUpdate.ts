/*
 * Decides at the start whether the app is shown or a waiting update is installed. The caller hands
 * in the service, the installation and the display, so the order of steps can be tested without a
 * system. After a successful installation display isn't called.
 */
import type { BackgroundApiProxy } from '@background/api/createBackgroundApiProxy'
import type { AppUpdateInfo } from '@background/states/atoms'
import { EAppUpdateStatus, EUpdateStrategy } from '@shared/enums/appUpdate'
import { getUpdateFileType } from '@shared/helpers/getUpdateFileType'
import { isFirstLaunchAfterUpdated } from '@shared/helpers/isFirstLaunchAfterUpdated'
import { defaultLogger } from '@shared/logger/defaultLogger'

type UpdateService = Pick<
  BackgroundApiProxy['serviceAppUpdate'],
  'getUpdateInfo' | 'refreshUpdateStatus' | 'reset'
>

/** Installs a downloaded update of the kind that asks nobody. In all other cases the app is displayed. */
export async function installPendingUpdate({
  serviceAppUpdate,
  install,
  display,
}: {
  serviceAppUpdate: UpdateService
  install: (update: AppUpdateInfo) => Promise<void>
  display: () => void
}): Promise<void> {
  const update = await serviceAppUpdate.getUpdateInfo()
  if (update.updateStrategy !== EUpdateStrategy.seamless) return display()
  // Comes before the check of the status, so a record still marked ready after its version was
  // installed isn't installed again.
  if (isFirstLaunchAfterUpdated(update)) {
    await serviceAppUpdate.refreshUpdateStatus()
    return display()
  }
  if (update.status !== EAppUpdateStatus.ready) return display()

  const { appUpdate } = defaultLogger.app
  appUpdate.startInstallPackage({ fileType: getUpdateFileType(update), data: update })
  try {
    await install(update)
    appUpdate.endInstallPackage(true)
  } catch (error) {
    // Comes before the reset, so the user neither waits for it nor loses the app if it fails.
    display()
    appUpdate.endInstallPackage(false, error instanceof Error ? error : undefined)
    await serviceAppUpdate.reset()
  }
}
