/*
 * Connects the shared handling of shown keys to one export query. The query's JSON text names the
 * key, so another network or derive type gives another name.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useShownKey } from '@kit/hooks/useShownKey'

type KeyQuery = Parameters<typeof backgroundApiProxy.serviceAccount.exportAccountKeysByType>[0]

/** The password is asked for each time, too. */
export const useExportedKey = (query: KeyQuery) =>
  useShownKey({
    of: JSON.stringify(query),
    read: () => backgroundApiProxy.serviceAccount.exportAccountKeysByType(query),
  })
