/*
 * Stores which transfer server is chosen, with the address of a custom one, and answers with the
 * official server until something has been saved.
 */
import { EVudadTransferServerType } from '@shared/enums/vudadTransferServerType'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type TransferServerConfig = {
  serverType: EVudadTransferServerType
  /** Stays while the official one is chosen. */
  customServerUrl?: string
}

/** The server at which devices meet to hand over wallets. */
export class SimpleDbEntityVudadTransfer extends SimpleDbEntityBase<TransferServerConfig> {
  readonly entityName = simpleDbEntityNames.vudadTransfer

  @backgroundMethod()
  async getServerConfig(): Promise<TransferServerConfig> {
    return (await this.getRawData()) ?? { serverType: EVudadTransferServerType.OFFICIAL }
  }

  @backgroundMethod()
  async saveServerConfig(config: TransferServerConfig): Promise<void> {
    // Merged over the stored value: a config without customServerUrl keeps the earlier address,
    // while one that has the key set to undefined overwrites it.
    await this.setRawData((current) => ({ ...current, ...config }))
  }
}
