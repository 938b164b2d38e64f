import type { BackgroundApi } from '@background/api/BackgroundApi'
import { v4migrationPersistAtom } from '@background/states/atoms'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { V4MigrationPayload } from './ServiceV4Migration'

/** Opens a run. Today's password opens the old secrets, too, unless it was changed since. */
export async function prepareMigration({
  backgroundApi,
  isAutoStartOnMount,
}: {
  backgroundApi: BackgroundApi
  isAutoStartOnMount: boolean
}): Promise<{ shouldBackup: boolean; isV4PasswordEqualToV5: boolean }> {
  const { localDb, servicePassword, serviceV4Migration } = backgroundApi
  const { migrationAccount } = serviceV4Migration
  const payload: V4MigrationPayload = {}
  if (await localDb.isPasswordSet()) {
    const reason = EReasonForNeedPassword.CreateOrRemoveWallet
    payload.v5password = (await servicePassword.promptPasswordVerify({ reason })).password
  }
  const isEqual = await serviceV4Migration.verifyV4PasswordEqualToV5({ v5password: payload.v5password ?? '' })
  if (isEqual === true) payload.v4password = payload.v5password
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
    isV4PasswordEqualToV5: Boolean(isEqual),
  }
}
