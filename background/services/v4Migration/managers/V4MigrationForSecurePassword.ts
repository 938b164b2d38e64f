import { platform } from '@platform/index'
import { encodeSensitiveTextAsync, isEncodedSensitiveText } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import { biologyAuthUtils } from '../../password/biologyAuth/biologyAuthUtils'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

/** Both versions keep their copy under this name. */
const ITEM_NAME = 'password'

/** The previous version kept the password that a finger or the face unlocks in plain text. */
export class V4MigrationForSecurePassword extends V4MigrationManagerBase {
  /** Empty where there is none, or only this version's own copy. */
  async getV4SecurePassword(): Promise<EncodedSensitiveText | ''> {
    const text = await this.readPlainText()
    return text ? encodeSensitiveTextAsync({ text }) : ''
  }

  /** A plain text that doesn't open the app would lock biometrics out, so it only goes. */
  async convertV4SecurePasswordToV5(): Promise<boolean> {
    const password = await this.getV4SecurePassword()
    if (!password) return false
    const { localDb } = this.backgroundApi
    try {
      const opensApp = await localDb.checkPassword({ password, context: await localDb.getContext() })
      if (opensApp) await biologyAuthUtils.savePassword(password)
      return opensApp
    } finally {
      if (await this.readPlainText()) await platform.secureItems.remove(ITEM_NAME)
    }
  }

  async writeSecurePasswordToV5(): Promise<void> {
    const { servicePassword, serviceSetting } = this.backgroundApi
    if (!(await serviceSetting.getBiologyAuthSwitchOn())) return
    const password = servicePassword.getCachedPassword()
    if (password) await biologyAuthUtils.savePassword(password)
  }

  private async readPlainText(): Promise<string | undefined> {
    const { secureItems } = platform
    const text = secureItems.isSupported ? await secureItems.get(ITEM_NAME) : undefined
    return text && !isEncodedSensitiveText(text) ? text : undefined
  }
}
