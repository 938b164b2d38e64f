import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type RecentRecipient = { address: string; updatedAt: number }

const keptRecipients = 50

/** By network id, newest first: to whom the user has sent. */
export class SimpleDbEntityRecentRecipients extends SimpleDbEntityBase<Record<string, RecentRecipient[]>> {
  readonly entityName = simpleDbEntityNames.recentRecipients

  async getRecentRecipients({
    networkId,
    limit,
  }: {
    networkId: string
    limit?: number
  }): Promise<RecentRecipient[]> {
    return (await this.getRawData())?.[networkId]?.slice(0, limit) ?? []
  }

  async updateRecentRecipients({
    networkId,
    address,
    updatedAt,
  }: RecentRecipient & { networkId: string }): Promise<void> {
    const keyOf = (text: string) => foldEvmCase({ networkId, text })
    await this.setRawData((current) => {
      const others = current?.[networkId]?.filter((known) => keyOf(known.address) !== keyOf(address)) ?? []
      return { ...current, [networkId]: [{ address, updatedAt }, ...others].slice(0, keptRecipients) }
    })
  }
}
