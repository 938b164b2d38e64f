/*
 * Stores the wallet's top banners and, apart from them, which banner ids were closed for good.
 * Each update replaces one of the two and keeps the other, so a new list doesn't lose the closed
 * marks.
 */
import type { WalletBanner } from '@shared/types/walletBanner'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type WalletBanners = { closedForever?: Record<string, boolean>; topBanners?: WalletBanner[] }

export class SimpleDbEntityWalletBanner extends SimpleDbEntityBase<WalletBanners> {
  readonly entityName = simpleDbEntityNames.walletBanner

  /** By banner id. */
  async getClosedForeverBanners(): Promise<Record<string, boolean>> {
    return (await this.getRawData())?.closedForever ?? {}
  }

  async updateClosedForeverBanners({
    bannerId,
    closedForever,
  }: {
    bannerId: string
    closedForever: boolean
  }): Promise<void> {
    // False is stored as a value and the id stays, so readers must check the value and not just
    // whether the id is there.
    await this.setRawData((current) => ({
      ...current,
      closedForever: { ...current?.closedForever, [bannerId]: closedForever },
    }))
  }

  async getTopBanners(): Promise<WalletBanner[]> {
    return (await this.getRawData())?.topBanners ?? []
  }

  async updateTopBanners({ topBanners }: { topBanners: WalletBanner[] }): Promise<void> {
    await this.setRawData((current) => ({ ...current, topBanners }))
  }
}
