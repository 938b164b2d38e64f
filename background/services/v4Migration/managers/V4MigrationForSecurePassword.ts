import type { EncodedSensitiveText } from '@secret/index'
import { biologyAuthUtils } from '../../password/biologyAuth/biologyAuthUtils'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

/** The previous version kept the password that a finger or the face unlocks. */
export class V4MigrationForSecurePassword extends V4MigrationManagerBase {
  /** Empty where there is none. */
  async getV4SecurePassword(): Promise<EncodedSensitiveText | ''> {
    return biologyAuthUtils.getFormerPassword()
  }

  /** It may be the only thing left that opens the old phrases and keys, so it stays until they have moved. */
  async convertV4SecurePasswordToV5({ isStillNeeded }: { isStillNeeded: boolean }): Promise<boolean> {
    const password = await this.getV4SecurePassword()
    if (!password) return false
    const { localDb, serviceSetting } = this.backgroundApi
    const opensApp = await localDb.checkPassword({ password, context: await localDb.getContext() })
    if (opensApp && (await serviceSetting.getBiologyAuthSwitchOn())) {
      await biologyAuthUtils.savePassword(password)
    }
    if (!isStillNeeded) await biologyAuthUtils.deleteFormerPassword()
    return opensApp
  }

  async writeSecurePasswordToV5(): Promise<void> {
    const { servicePassword, serviceSetting } = this.backgroundApi
    if (!(await serviceSetting.getBiologyAuthSwitchOn())) return
    const password = servicePassword.getCachedPassword()
    if (password) await biologyAuthUtils.savePassword(password)
  }
}
