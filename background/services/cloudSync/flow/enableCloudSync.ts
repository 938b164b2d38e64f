import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vudadCloudSyncPersistAtom, vudadMasterPasswordPersistAtom } from '@background/states/atoms'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraError } from '@shared/errors'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ELocalSystemTimeStatus, localSystemTime } from '@shared/request/localSystemTime'
import { ListSyncManager } from '../managers/ListSyncManager'

const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Asks for the passcode and the master password, and makes items of all that is here. Nothing is sent yet. */
export async function enableCloudSync({ backgroundApi }: { backgroundApi: BackgroundApi }) {
  const { serviceMasterPassword, servicePassword, serviceVudad, serviceVudadCloudSync } = backgroundApi
  if (localSystemTime.systemTimeStatus === ELocalSystemTimeStatus.INVALID) {
    throw new KelvraError(translate(ETranslations.vudad_time_error_description))
  }
  if (!(await serviceVudad.isLoggedIn())) throw new KelvraError('Vudad is not logged in')
  const { password: passcode } = await servicePassword.promptPasswordVerify({
    reason: EReasonForNeedPassword.Security,
    dialogProps: {
      title: translate(ETranslations.vudad_enable_cloud),
      description: translate(ETranslations.vudad_verify_passcode_enable_cloud),
    },
  })
  const { isServerMasterPasswordSet, encryptedSecurityPasswordR1ForServer, expectedPwdHash } =
    await serviceMasterPassword.setupMasterPassword({ passcode })
  await serviceVudadCloudSync.withDialogLoading(
    { title: translate(ETranslations.global_processing) },
    async () => {
      if (!(await serviceVudadCloudSync.getSyncCredentialSafe())) {
        throw new KelvraError('Master password set failed')
      }
      await forgetOthersDeletions({ backgroundApi })
      if (isServerMasterPasswordSet) await forgetLostEntries({ backgroundApi })
      await initLocalSyncItemsDB({ backgroundApi })
    },
  )
  return {
    success: true,
    isServerMasterPasswordSet,
    encryptedSecurityPasswordR1ForServer,
    expectedPwdHash,
  } as const
}

/** What somebody deleted here as another member is still in this one's lists, and would go from all their devices. */
async function forgetOthersDeletions({
  backgroundApi: { localDb },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  const { vudadUserId: memberId } = await vudadMasterPasswordPersistAtom.get()
  if ((await vudadCloudSyncPersistAtom.get()).memberId === memberId) return
  const { syncItems } = await localDb.getAllSyncItems()
  const keys = syncItems.flatMap(({ id, isDeleted }) => (isDeleted ? id : []))
  await localDb.removeCloudSyncPoolItems({ keys })
  await vudadCloudSyncPersistAtom.set((sync) => ({ ...sync, memberId }))
}

/**
 * Wallets outlive the files in which the lists are, and this device would take what it has lost for known. Once that is
 * forgotten, the server sends it again.
 */
async function forgetLostEntries({
  backgroundApi: { serviceVudadCloudSync },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  const managers = Object.values(serviceVudadCloudSync.syncManagers)
  await Promise.all(
    managers.map((manager) => manager instanceof ListSyncManager && manager.forgetLostEntries()),
  )
}

/** Of records that have none. */
async function initLocalSyncItemsDB({
  backgroundApi: { localDb, serviceVudadCloudSync },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  const managers = Object.values(serviceVudadCloudSync.syncManagers)
  const items = (await Promise.all(managers.map((manager) => manager.buildInitItems()))).flat()
  // The page can't answer while thousands are written at once.
  for (const part of splitIntoChunks({ items, size: 250 })) {
    await localDb.addAndUpdateSyncItems({ items: part, skipUpdate: true, skipUploadToServer: true })
  }
}
