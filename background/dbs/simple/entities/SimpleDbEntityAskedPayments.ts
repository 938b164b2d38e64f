import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AskedPayment } from '@shared/types/askedPayment'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'

/** By then the chain's own history tells whether it was paid. */
const keptMs = getTimeDurationMs({ day: 1 })

/** By account: what wallets elsewhere haven't answered yet, and what its user cleared while it waited. */
export class SimpleDbEntityAskedPayments extends SimpleDbRowsEntity<{ payments: AskedPayment[] }> {
  readonly entityName = simpleDbEntityNames.askedPayments

  protected override splitStoredValue() {
    return {}
  }

  async getOfAccount({ accountId }: { accountId: string }): Promise<AskedPayment[]> {
    const { payments = [] } = (await this.getRow(accountId)) ?? {}
    return payments.filter(({ askedAt }) => Math.abs(Date.now() - askedAt) < keptMs)
  }

  async add(payment: AskedPayment): Promise<void> {
    await this.changeRow(payment.accountId, (row) => ({ payments: [...(row?.payments ?? []), payment] }))
  }

  async remove({ accountId, uuid }: Pick<AskedPayment, 'accountId' | 'uuid'>): Promise<void> {
    await this.changeRow(accountId, (row) => ({
      payments: (row?.payments ?? []).filter((payment) => payment.uuid !== uuid),
    }))
  }
}
