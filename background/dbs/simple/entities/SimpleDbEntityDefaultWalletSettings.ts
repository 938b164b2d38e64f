/*
 * Keeps one switch and a set of excluded origins in one record, and each setter changes its own
 * part and carries the other over.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type DefaultWalletSettings = {
  /** Sites find this wallet first. */
  isDefaultWallet: boolean
  /** By origin: sites that don't. */
  excludeDappMap: Record<string, true>
}

export class SimpleDbEntityDefaultWalletSettings extends SimpleDbEntityBase<DefaultWalletSettings> {
  readonly entityName = simpleDbEntityNames.defaultWalletSettings

  async setIsDefaultWallet(isDefaultWallet: boolean): Promise<void> {
    await this.setRawData((current) => ({ excludeDappMap: {}, ...current, isDefaultWallet }))
  }

  async addExcludeDapp(origin: string): Promise<void> {
    // Defaults stand before the stored value and the change after it, so the first exclusion also
    // stores isDefaultWallet as true, but a stored false survives.
    await this.setRawData((current) => ({
      isDefaultWallet: true,
      ...current,
      excludeDappMap: { ...current?.excludeDappMap, [origin]: true },
    }))
  }

  async removeExcludeDapp(origin: string): Promise<void> {
    await this.setRawData((current) => {
      const { [origin]: _, ...excludeDappMap } = current?.excludeDappMap ?? {}
      return { isDefaultWallet: true, ...current, excludeDappMap }
    })
  }
}
