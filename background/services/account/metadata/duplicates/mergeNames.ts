import type { ChangeHistoryItem } from '@background/dbs/simple/entities/SimpleDbEntityChangeHistory'
import { EChangeHistoryContentType } from '@shared/enums/changeHistory'
import type { EChangeHistoryEntityType } from '@shared/enums/changeHistory'

type Named = { id: string; name: string }

/** A chosen name wins over a numbered one. Of two chosen names, the second is kept among the earlier ones. */
export function mergeNames({
  kept,
  duplicate,
  entityType,
  isDefaultName,
}: {
  kept: Named
  duplicate: Named
  entityType: EChangeHistoryEntityType
  isDefaultName: (name: string) => boolean
}): ChangeHistoryItem[] {
  if (duplicate.name === kept.name || isDefaultName(duplicate.name)) return []
  if (isDefaultName(kept.name)) {
    kept.name = duplicate.name
    return []
  }
  const contentType = EChangeHistoryContentType.Name
  return [{ entityType, entityId: kept.id, contentType, oldValue: duplicate.name, value: kept.name }]
}
