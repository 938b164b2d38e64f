import type { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { getSwapHistoryKey } from '@shared/helpers/getSwapHistoryKey'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbListEntity } from '../SimpleDbListEntity'

/** Every swap, bridge and order that was sent from here. */
export class SimpleDbEntitySwapHistory extends SimpleDbListEntity<SwapHistoryItem> {
  readonly entityName = simpleDbEntityNames.swapHistory

  async getSwapHistoryList(): Promise<SwapHistoryItem[]> {
    return (await this.getRawData()) ?? []
  }

  /** A step that is pressed again gives the same transaction, which must not stand here twice or wait anew. */
  async addSwapHistoryItem(item: SwapHistoryItem): Promise<void> {
    const key = getSwapHistoryKey(item.txInfo)
    await this.setRawData((items = []) =>
      key && items.some(({ txInfo }) => getSwapHistoryKey(txInfo) === key) ? undefined : [...items, item],
    )
  }

  /** With `oldTxId`, in place of the one that had that transaction. */
  async updateSwapHistoryItem(item: SwapHistoryItem, oldTxId?: string): Promise<void> {
    const key = getSwapHistoryKey(item.txInfo)
    await this.setRawData((items) =>
      items?.map((known) => {
        const { txInfo } = known
        const isMeant = oldTxId === undefined ? getSwapHistoryKey(txInfo) === key : txInfo.txId === oldTxId
        return isMeant ? item : known
      }),
    )
  }

  async deleteSwapHistoryItem(statuses?: ESwapTxHistoryStatus[]): Promise<void> {
    await this.setRawData((items) =>
      statuses ? items?.filter(({ status }) => !statuses.includes(status)) : [],
    )
  }

  async deleteOneSwapHistory(txInfo: Parameters<typeof getSwapHistoryKey>[0]): Promise<void> {
    const key = getSwapHistoryKey(txInfo)
    await this.setRawData((items) => items?.filter((item) => getSwapHistoryKey(item.txInfo) !== key))
  }
}
