import type { BackgroundApi } from '@background/api/BackgroundApi'
import { v4migrationPersistAtom } from '@background/states/atoms'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { biologyAuthUtils } from '../password/biologyAuth/biologyAuthUtils'
import type { V4MigrationPayload } from './ServiceV4Migration'

/**
 * Opens a run. Today's password opens the old secrets, too, unless it was changed since. Then the copy that a finger
 * unlocked is tried before the user is asked.
 */
export async function prepareMigration({
  backgroundApi,
  isAutoStartOnMount,
}: {
  backgroundApi: BackgroundApi
  isAutoStartOnMount: boolean
}): Promise<{
  shouldBackup: boolean
  /** Or nobody has to enter the old one for another reason. */
  isV4PasswordEqualToV5: boolean
}> {
  const { localDb, servicePassword, serviceV4Migration } = backgroundApi
  const { migrationAccount } = serviceV4Migration
  const payload: V4MigrationPayload = {}
  if (await localDb.isPasswordSet()) {
    const reason = EReasonForNeedPassword.CreateOrRemoveWallet
    payload.v5password = (await servicePassword.promptPasswordVerify({ reason })).password
  }
  const isEqual = await serviceV4Migration.verifyV4PasswordEqualToV5({ v5password: payload.v5password ?? '' })
  if (isEqual === true) payload.v4password = payload.v5password
  if (!isEqual) Object.assign(payload, await findStoredPassword({ backgroundApi, payload }))
  const v4wallets = await migrationAccount.getV4Wallets()
  serviceV4Migration.migrationPayload = payload
  if (isAutoStartOnMount) {
    await v4migrationPersistAtom.set((state) => ({
      ...state,
      v4migrationAutoStartCount: state.v4migrationAutoStartCount + 1,
    }))
  }
  return {
    shouldBackup: migrationAccount.buildV4WalletsForBackup({ v4wallets }).length > 0,
    isV4PasswordEqualToV5: Boolean(isEqual || payload.v4password),
  }
}

async function findStoredPassword({
  backgroundApi: { serviceV4Migration },
  payload: { v5password },
}: {
  backgroundApi: BackgroundApi
  payload: V4MigrationPayload
}): Promise<Partial<V4MigrationPayload>> {
  const v4password = await serviceV4Migration.migrationSecurePassword
    .getV4SecurePassword()
    .catch(() => '' as const)
  if (!v4password) return {}
  if ((await serviceV4Migration.verifyV4PasswordEqualToV5({ v5password: v4password })) !== true) return {}
  // Today's password has shown who is there, or else a finger does, as it did then.
  const isOwner = v5password !== undefined || (await biologyAuthUtils.biologyAuthenticate()).success
  return isOwner ? { v4password, isV4PasswordStored: true } : {}
}
