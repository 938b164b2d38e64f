/*
 * Records changes of names and similar values, each with the old value, the new one and the time.
 * Writing and reading build the same key from the entity's type, the kind of content and its id,
 * so each subject has a short list of its own.
 */
import type { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type ChangeHistoryItem = {
  entityType: EChangeHistoryEntityType
  entityId: string
  contentType: EChangeHistoryContentType
  oldValue: string
  value: string
}

type Change = { oldValue: string; value: string; time: number }
type Subject = Pick<ChangeHistoryItem, 'entityType' | 'entityId' | 'contentType'>

const keptChanges = 20

const buildKey = ({ entityType, entityId, contentType }: Subject) =>
  `${entityType}:${contentType}:${entityId}`

/** Earlier names of wallets, accounts and the like, newest first. */
export class SimpleDbEntityChangeHistory extends SimpleDbEntityBase<{ changes: Record<string, Change[]> }> {
  readonly entityName = simpleDbEntityNames.changeHistory

  async addChangeHistory({ items }: { items: ChangeHistoryItem[] }): Promise<void> {
    // Taken once, so all items of a call share one time.
    const time = Date.now()
    await this.setRawData((current) => {
      const changes = { ...current?.changes }
      for (const { oldValue, value, ...subject } of items) {
        const key = buildKey(subject)
        // The new change goes in front and the list is cut to 20, so a 21st pushes out the oldest.
        // Two items for one subject in the same call both count, the later one ending up in front.
        changes[key] = [{ oldValue, value, time }, ...(changes[key] ?? [])].slice(0, keptChanges)
      }
      return { changes }
    })
  }

  async getChangeHistory(subject: Subject): Promise<Change[]> {
    return (await this.getRawData())?.changes[buildKey(subject)] ?? []
  }
}
