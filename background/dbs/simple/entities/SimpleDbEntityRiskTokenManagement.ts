/*
 * Stores, for each network, which tokens the user blocked and which they unblocked, as two sets of
 * token keys. The getters give an empty set where nothing is stored, and one method moves a token
 * between the sets.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** By network id and token key. */
type TokenSets = Record<string, Record<string, true> | undefined>
type RiskTokens = { blockedTokens?: TokenSets; unblockedTokens?: TokenSets }

/** Where the user's judgement of a token differs from the server's. */
export class SimpleDbEntityRiskTokenManagement extends SimpleDbEntityBase<RiskTokens> {
  readonly entityName = simpleDbEntityNames.riskTokenManagement

  async getBlockedTokens({ networkId }: { networkId: string }): Promise<Record<string, true>> {
    return (await this.getRawData())?.blockedTokens?.[networkId] ?? {}
  }

  async getUnblockedTokens({ networkId }: { networkId: string }): Promise<Record<string, true>> {
    return (await this.getRawData())?.unblockedTokens?.[networkId] ?? {}
  }

  /** A token is in one of the two sets. */
  async setTokenBlocked({
    networkId,
    tokenKey,
    isBlocked,
  }: {
    networkId: string
    tokenKey: string
    isBlocked: boolean
  }): Promise<void> {
    await this.setRawData((current) => {
      // The token is taken out of copies of both sets and then put into one, so a token that was
      // unblocked and is now blocked can't remain in both.
      const { [tokenKey]: _, ...blocked } = current?.blockedTokens?.[networkId] ?? {}
      const { [tokenKey]: __, ...unblocked } = current?.unblockedTokens?.[networkId] ?? {}
      ;(isBlocked ? blocked : unblocked)[tokenKey] = true
      // Built without spreading the current value: a field added to RiskTokens must be named here
      // too, or this write drops it.
      return {
        blockedTokens: { ...current?.blockedTokens, [networkId]: blocked },
        unblockedTokens: { ...current?.unblockedTokens, [networkId]: unblocked },
      }
    })
  }
}
