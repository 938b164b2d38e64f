/*
 * Passes received transfer data from the channel to a page and waits for the page's word that it
 * has it. An offer parses and checks the text, announces it as an event, and ends once confirm is
 * called or fails after 15 seconds. Both functions share one variable, which holds the latest
 * offer's way to finish.
 */
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { TransferData } from '@shared/types/transferData'

const answerTimeoutMs = 15_000

const isTransferData = (value: unknown): value is TransferData => {
  const { isWatchingOnly, privateData } = readFields(value)
  const { wallets, importedAccounts, watchingAccounts, credentials } = readFields(privateData)
  const tables = [wallets, importedAccounts, watchingAccounts, credentials]
  return typeof isWatchingOnly === 'boolean' && tables.every(isPlainObject)
}

/** From the channel to the page that shows what came. Without one, the sender must not hear that all went well. */
export function createDataHandover() {
  let confirm: (() => void) | undefined
  return {
    offer: async (text: string): Promise<void> => {
      const data: unknown = JSON.parse(text)
      if (!isTransferData(data)) throw new KelvraLocalError('Invalid transfer data')
      await new Promise<void>((resolve, reject) => {
        const timer = setTimeout(() => reject(new KelvraLocalError('No page took the data')), answerTimeoutMs)
        // Set before the event goes out, so that a page that confirms at once is heard.
        confirm = () => {
          clearTimeout(timer)
          resolve()
        }
        appEventBus.emit(EAppEventBusNames.VudadTransferDataReceived, { data })
      })
    },
    // Does nothing before the first offer. After a timeout it comes too late, as the promise is
    // already rejected.
    confirm: async (): Promise<void> => confirm?.(),
  }
}
