/*
 * Reads the stored default wallet settings for callers of the background API; until something is
 * stored, this wallet counts as the default and no site is excluded.
 */
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** Whether sites find this wallet first, beside others. */
export class ServiceContextMenu extends ServiceBase {
  @backgroundMethod()
  async getDefaultWalletSettings(): Promise<{ isDefaultWallet: boolean; excludedDappList: string[] }> {
    const settings = await this.backgroundApi.simpleDb.defaultWalletSettings.getRawData()
    return {
      isDefaultWallet: settings?.isDefaultWallet ?? true,
      excludedDappList: Object.keys(settings?.excludeDappMap ?? {}),
    }
  }
}
