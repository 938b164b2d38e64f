import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type RecentRecipient = {
  address: string
  updatedAt: number
  /** The keys of the accounts that paid, where they are known. */
  payers?: string[]
  /** The names by which it was paid, each where it was paid last. */
  names?: string[]
}

/** Those that were paid by a name are kept beyond: a server could name another address for it. */
const keptRecipients = 50

const foldName = (name: string) => name.trim().toLowerCase()

/** One name stands for one address on all EVM networks. */
const sharesNames = (...networkIds: [string, string]) =>
  new Set(networkIds).size === 1 ||
  networkIds.every((networkId) => networkHelpers.isEvmNetwork({ networkId }))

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

  /** Where a name was paid last. */
  async findAddressOfName({
    networkId,
    name,
  }: {
    networkId: string
    name: string
  }): Promise<string | undefined> {
    return Object.entries((await this.getRawData()) ?? {})
      .flatMap(([id, recipients]) => (sharesNames(id, networkId) ? recipients : []))
      .find(({ names }) => names?.includes(foldName(name)))?.address
  }

  async updateRecentRecipients({
    networkId,
    address,
    name: typedName,
    updatedAt,
    payer,
  }: {
    networkId: string
    address: string
    /** By which the user paid it. */
    name?: string
    updatedAt: number
    /** The account's extended public key or address. */
    payer?: string | null
  }): Promise<void> {
    const keyOf = (text: string) => foldEvmCase({ networkId, text })
    const name = typedName && foldName(typedName)
    const dropName = ({ names, ...recipient }: RecentRecipient): RecentRecipient => {
      const others = names?.filter((other) => other !== name)
      return others?.length ? { ...recipient, names: others } : recipient
    }
    await this.setRawData((stored) => {
      const current = Object.fromEntries(
        Object.entries(stored ?? {}).map(([id, recipients]) => [
          id,
          name && sharesNames(id, networkId) ? recipients.map(dropName) : recipients,
        ]),
      )
      const ofNetwork = current[networkId] ?? []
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
      const names = name ? [name, ...(known?.names ?? [])] : known?.names
      const recipients = [{ address, updatedAt, payers, names }, ...others]
      const kept = recipients.filter((recipient, place) => place < keptRecipients || recipient.names)
      return { ...current, [networkId]: kept }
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
