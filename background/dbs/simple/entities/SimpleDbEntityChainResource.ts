/*
 * Keeps the time of the last claim of Tron resources for each account address, with one method to
 * read it and one to write it.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type ClaimRecord = { lastClaimTime: number }

/** When free resources were last claimed, by address. */
export class SimpleDbEntityChainResource extends SimpleDbEntityBase<{
  tronClaims?: Record<string, ClaimRecord>
}> {
  readonly entityName = simpleDbEntityNames.chainResource

  async getTronClaimResourceInfo({
    accountAddress,
  }: {
    accountAddress: string
  }): Promise<ClaimRecord | undefined> {
    return (await this.getRawData())?.tronClaims?.[accountAddress]
  }

  async updateTronClaimResourceInfo({
    accountAddress,
    lastClaimTime,
  }: ClaimRecord & { accountAddress: string }): Promise<void> {
    // Other addresses are carried over, but tronClaims is the only field written back: a second
    // field in the type would need the current value spread here.
    await this.setRawData((current) => ({
      tronClaims: { ...current?.tronClaims, [accountAddress]: { lastClaimTime } },
    }))
  }
}
