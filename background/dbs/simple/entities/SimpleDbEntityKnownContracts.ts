import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** By network id: the contracts that the user has agreed to. */
export class SimpleDbEntityKnownContracts extends SimpleDbEntityBase<Record<string, string[]>> {
  readonly entityName = simpleDbEntityNames.knownContracts

  /** Answers all that are known there by then. A network begins with what `findFirst` gives. */
  async add({
    networkId,
    contracts,
    findFirst,
  }: {
    networkId: string
    contracts: string[]
    findFirst: () => Promise<string[]>
  }): Promise<string[]> {
    let known: string[] = []
    await this.setRawData(async (current) => {
      known = [...new Set([...(current?.[networkId] ?? (await findFirst())), ...contracts])]
      return { ...current, [networkId]: known }
    })
    return known
  }
}
