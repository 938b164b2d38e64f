import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** Whether the user is where nobody may earn. */
export function useBlockRegion() {
  const { result, isLoading, run } = usePromiseResult(
    async () => ({ blockData: await backgroundApiProxy.serviceStaking.getBlockRegion() }),
    [],
    { watchLoading: true, revalidateOnFocus: true },
  )
  return {
    isFetchingBlockResult: isLoading === true,
    refreshBlockResult: () => run(),
    blockResult: result,
  }
}
