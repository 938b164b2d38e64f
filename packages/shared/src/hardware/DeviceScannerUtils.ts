import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import { wait } from '@shared/helpers/timingHelpers'
import type { SearchDevicesResponse } from '@shared/types/searchDevicesResponse'
import { devicePauses } from './devicePauses'

type Searcher = { serviceHardware: { searchDevices: () => Promise<SearchDevicesResponse> } }

type ScanOptions = {
  /** By which each pause is longer than the one before. */
  factor?: number
  maxTry?: number
}

/** Whoever scans: there is one Bluetooth. */
let currentSearch: Promise<void> | undefined

/** Looks for devices again and again, until it is stopped. */
export class DeviceScannerUtils {
  private readonly backgroundApi: Searcher
  private readonly running = new Set<symbol>()
  /** Searches since the last stop. */
  private tryCount = 0

  constructor({ backgroundApi }: { backgroundApi: Searcher }) {
    this.backgroundApi = backgroundApi
  }

  startDeviceScan(
    onResult: (response: SearchDevicesResponse) => void,
    onStateChange: (state: 'start' | 'stop') => void = () => undefined,
    { factor = 1.5, maxTry = 15 }: ScanOptions = {},
  ): void {
    const scan = Symbol('scan')
    this.running.add(scan)
    const poll = async () => {
      for (let pause = devicePauses.betweenSearches; this.running.has(scan); pause *= factor) {
        if (this.tryCount > maxTry) return this.stopScan()
        await this.searchInTurn(onResult, onStateChange)
        await wait(pause)
      }
    }
    void poll()
  }

  /** Ends all scans of this scanner. A search that has begun still tells what it finds. */
  stopScan(): void {
    this.running.clear()
    this.tryCount = 0
  }

  async waitForCurrentSearchToComplete(): Promise<void> {
    await currentSearch
  }

  async stopScanAndWait(): Promise<void> {
    this.stopScan()
    await this.waitForCurrentSearchToComplete()
  }

  private async searchInTurn(
    onResult: (response: SearchDevicesResponse) => void,
    onStateChange: (state: 'start' | 'stop') => void,
  ): Promise<void> {
    if (currentSearch) return currentSearch
    onStateChange('start')
    const search = this.search()
    currentSearch = search.then(() => {
      currentSearch = undefined
    })
    onResult(await search)
    this.tryCount += 1
    onStateChange('stop')
  }

  /** The next one may find Bluetooth on again. */
  private async search(): Promise<SearchDevicesResponse> {
    try {
      return await this.backgroundApi.serviceHardware.searchDevices()
    } catch (error) {
      const { code, message } = toPlainErrorObject(error)
      return { success: false, payload: { code, message } }
    }
  }
}
