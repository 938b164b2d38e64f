import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Operation = 'deposit' | 'withdraw'

type EarnExtra = {
  ethenaKycAddresses?: string[]
  /** What addresses have done with a provider before, in lower case. */
  operations?: string[]
}

const nameOperation = (...parts: [networkId: string, provider: string, address: string, Operation]) =>
  parts.join(' ').toLowerCase()

/** What is remembered of addresses and earn providers. */
export class SimpleDbEntityEarnExtra extends SimpleDbEntityBase<EarnExtra> {
  readonly entityName = simpleDbEntityNames.earnExtra

  async getEthenaKycAddresses(): Promise<string[]> {
    return (await this.getRawData())?.ethenaKycAddresses ?? []
  }

  async setEthenaKycAddresses(ethenaKycAddresses: string[]): Promise<void> {
    await this.setRawData((extra) => ({ ...extra, ethenaKycAddresses }))
  }

  /** Whether the address has never done that with this provider. */
  async isFirstOperation(
    networkId: string,
    provider: string,
    address: string,
    operation: Operation,
  ): Promise<boolean> {
    const name = nameOperation(networkId, provider, address, operation)
    return !(await this.getRawData())?.operations?.includes(name)
  }

  async addOperation(
    networkId: string,
    provider: string,
    address: string,
    operation: Operation,
  ): Promise<void> {
    const name = nameOperation(networkId, provider, address, operation)
    await this.setRawData((extra) => ({
      ...extra,
      operations: [...new Set([...(extra?.operations ?? []), name])],
    }))
  }
}
