import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** What is new in the version that runs, as markdown; nothing while that isn't known. */
export const useAppChangeLog = (): string | undefined =>
  usePromiseResult(() => backgroundApiProxy.serviceAppUpdate.fetchAppChangeLog(), [], {
    undefinedResultIfError: true,
    revalidateOnReconnect: true,
  }).result
