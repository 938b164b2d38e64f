import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type WalletStatus = {
  /** The wallet once held something. */
  hasValue?: boolean
  /** The phrase was made here and went to no other phone, so it holds nothing that isn't known here. */
  isNewPhrase?: boolean
}

/** By wallet fingerprint; empty for a wallet without one. */
export class SimpleDbEntityWalletStatus extends SimpleDbEntityBase<Record<string, WalletStatus>> {
  readonly entityName = simpleDbEntityNames.walletStatus

  async getWalletStatus({ walletXfp }: { walletXfp: string }): Promise<WalletStatus | undefined> {
    return (await this.getRawData())?.[walletXfp]
  }

  async updateWalletStatus(walletXfp: string, status: WalletStatus): Promise<void> {
    await this.setRawData((current) => ({ ...current, [walletXfp]: { ...current?.[walletXfp], ...status } }))
  }
}
