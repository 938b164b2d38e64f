/*
 * Drops all changes remembered of the given entity types and keeps the rest.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EChangeHistoryEntityType } from '@shared/enums/changeHistory'

export async function forgetFormerNames(
  { simpleDb }: BackgroundApi,
  ...entityTypes: EChangeHistoryEntityType[]
): Promise<void> {
  // Keys begin with the type and a colon. The colon counts: without it, a type would also match a
  // longer one that starts with the same letters.
  const isForgotten = (key: string) => entityTypes.some((type) => key.startsWith(`${type}:`))
  await simpleDb.changeHistory.setRawData(
    (current) =>
      current && {
        changes: Object.fromEntries(Object.entries(current.changes).filter(([key]) => !isForgotten(key))),
      },
  )
}
