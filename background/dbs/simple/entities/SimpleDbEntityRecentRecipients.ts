import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type RecentRecipient = {
  address: string
  updatedAt: number
  /** The keys of the accounts that paid, where they are known. */
  payers?: string[]
}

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
    payer,
  }: {
    networkId: string
    address: string
    updatedAt: number
    /** The account's extended public key or address. */
    payer?: string | null
  }): Promise<void> {
    const keyOf = (text: string) => foldEvmCase({ networkId, text })
    await this.setRawData((current) => {
      const ofNetwork = current?.[networkId] ?? []
      const isSame = (known: RecentRecipient) => keyOf(known.address) === keyOf(address)
      const known = ofNetwork.find(isSame)
      // Who else paid before isn't known: then no removal may take the recipient along.
      const payers =
        payer && (!known || known.payers)
          ? [
              ...new Set([
                ...(known?.payers ?? []),
                buildAccountLocalAssetsKey({ networkId, accountAddress: payer }),
              ]),
            ]
          : undefined
      const others = ofNetwork.filter((recipient) => !isSame(recipient))
      return { ...current, [networkId]: [{ address, updatedAt, payers }, ...others].slice(0, keptRecipients) }
    })
  }

  /** Whom nobody else paid goes with them. */
  async removePayers(accounts: { networkId: string; accountAddress: string }[]): Promise<void> {
    const removed = new Set(accounts.map(buildAccountLocalAssetsKey))
    const dropPayers = (recipient: RecentRecipient): RecentRecipient[] => {
      if (!recipient.payers) return [recipient]
      const payers = recipient.payers.filter((payer) => !removed.has(payer))
      return payers.length > 0 ? [{ ...recipient, payers }] : []
    }
    await this.setRawData(
      (current) =>
        current &&
        Object.fromEntries(
          Object.entries(current).map(([networkId, recipients]) => [
            networkId,
            recipients.flatMap(dropPayers),
          ]),
        ),
    )
  }
}
