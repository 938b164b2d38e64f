import type { DBAccount } from '@shared/types/dbAccount'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Accounts that are being removed, with what nobody could tell of them afterwards. */
export type AccountRemoval = {
  accounts: Pick<DBAccount, 'id' | 'indexedAccountId' | 'impl'>[]
  known: { accountId: string; networkId: string; accountAddress: string }[]
  /** Only the index of addresses may still name them. */
  isForgotten?: boolean
}

/** What the clean-up remembers: its last run, the time in milliseconds, and the removals that aren't finished, by id. */
export class SimpleDbEntityAppCleanup extends SimpleDbEntityBase<{
  lastCleanupTime?: number
  removals?: Record<string, AccountRemoval>
}> {
  readonly entityName = simpleDbEntityNames.appCleanup
  override readonly enableCache = true

  async saveRemoval({ id, removal }: { id: string; removal: AccountRemoval }): Promise<void> {
    await this.setRawData((current) => ({ ...current, removals: { ...current?.removals, [id]: removal } }))
  }

  async dropForgottenRemovals(): Promise<void> {
    await this.setRawData((current) => {
      if (!current?.removals) return undefined
      const left = Object.entries(current.removals).filter(([, { isForgotten }]) => !isForgotten)
      return { ...current, removals: Object.fromEntries(left) }
    })
  }
}
