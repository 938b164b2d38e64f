/*
 * Stores one list of confirmed tokens, which is read whole and here only grows.
 */
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Tokens that the user trusts although they were warned of. */
export class SimpleDbEntityRiskyTokens extends SimpleDbEntityBase<{ confirmedRiskTokens: string[] }> {
  readonly entityName = simpleDbEntityNames.riskyTokens

  @backgroundMethod()
  async getConfirmedRiskTokens(): Promise<string[]> {
    return (await this.getRawData())?.confirmedRiskTokens ?? []
  }

  @backgroundMethod()
  async addConfirmedRiskTokens(tokens: string[]): Promise<void> {
    // The Set keeps first occurrences, so known tokens hold their place: a, b with b, c added
    // gives a, b, c.
    await this.setRawData((current) => ({
      confirmedRiskTokens: [...new Set([...(current?.confirmedRiskTokens ?? []), ...tokens])],
    }))
  }
}
