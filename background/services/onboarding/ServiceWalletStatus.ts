/*
 * Stores and reads a wallet's status in the simple database under its fingerprint. Both methods
 * replace a missing fingerprint with the same default, so a status saved without one is also found
 * without one.
 */
import type { WalletStatus } from '@background/dbs/simple/entities/SimpleDbEntityWalletStatus'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** By a wallet's fingerprint, so that it outlives the wallet's removal. */
type OfWallet = { walletXfp: string | undefined }

export class ServiceWalletStatus extends ServiceBase {
  /** What isn't given stays. */
  @backgroundMethod()
  async updateWalletStatus({
    walletXfp = '',
    status,
  }: OfWallet & { status: Partial<WalletStatus> }): Promise<void> {
    await this.backgroundApi.simpleDb.walletStatus.updateWalletStatus(walletXfp, status)
  }

  /**
   * Undefined when nothing was saved under this fingerprint.
   */
  @backgroundMethod()
  getWalletStatus({ walletXfp = '' }: OfWallet): Promise<WalletStatus | undefined> {
    return this.backgroundApi.simpleDb.walletStatus.getWalletStatus({ walletXfp })
  }
}
