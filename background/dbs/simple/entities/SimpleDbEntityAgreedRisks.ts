import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'

type Agreed = { origin: string; risk: string }

const maxRisks = 100

/** By site: what its user has agreed to past a warning of the wallet's own. */
export class SimpleDbEntityAgreedRisks extends SimpleDbRowsEntity<{ risks: string[] }> {
  readonly entityName = simpleDbEntityNames.agreedRisks

  protected override splitStoredValue() {
    return {}
  }

  async has({ origin, risk }: Agreed): Promise<boolean> {
    return (await this.getRow(origin))?.risks.includes(risk) ?? false
  }

  async add({ origin, risk }: Agreed): Promise<void> {
    await this.changeRow(origin, (row) => ({
      risks: [...new Set([...(row?.risks ?? []), risk])].slice(-maxRisks),
    }))
  }
}
