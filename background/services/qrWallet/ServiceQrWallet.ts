import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceBase } from '@background/api/ServiceBase'
import { backgroundMethod } from '@background/api/backgroundMethod'
import type { ExportedKeys } from '@background/air-gap/readDeviceKeys'
import type { AirGapSdk } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { Ur, urToJson } from '@shared/ur/Ur'
import type { exportMissingKeys } from './exportMissingKeys'
import type { verifyQrAddresses } from './verifyQrAddresses'

/** Devices that see and show codes, and are connected to nothing. What that takes is loaded with the first of them. */
export class ServiceQrWallet extends ServiceBase {
  async getAirGapSdk(): Promise<AirGapSdk> {
    return (await import('@background/air-gap/airGapSdk')).airGapSdk
  }

  /** Shows a message and scans what the device answers. */
  async exchangeAirGapUR({ ur }: { ur: Ur }): Promise<Ur> {
    const { exchangeAirGapUR } = await import('./exchangeAirGapUR')
    return exchangeAirGapUR({ ur, backgroundApi: this.backgroundApi })
  }

  /** What a device shows to be connected, as `createQrWallet` takes it. */
  @backgroundMethod()
  async readDeviceKeys(scanned: ReturnType<typeof urToJson>): Promise<ExportedKeys> {
    const { airGapUrUtils } = await import('@background/air-gap/airGapUrUtils')
    const { readDeviceKeys } = await import('@background/air-gap/readDeviceKeys')
    return readDeviceKeys(airGapUrUtils.jsonToUr(scanned))
  }

  /** Scanning takes the whole page: no dialog may be open. Wallets of other kinds miss no keys. */
  @backgroundMethod()
  async exportMissingKeys(args: DelegatedArgs<typeof exportMissingKeys>): Promise<void> {
    if (!accountHelpers.isQrWallet(args)) return
    const missing = await import('./exportMissingKeys')
    return missing.exportMissingKeys({ ...args, backgroundApi: this.backgroundApi })
  }

  async verifyAddresses(args: DelegatedArgs<typeof verifyQrAddresses>): Promise<string[]> {
    const { verifyQrAddresses: verify } = await import('./verifyQrAddresses')
    return verify({ ...args, backgroundApi: this.backgroundApi })
  }
}
