import { useAccountSelectorSyncLoadingAtom } from '@kit/states/jotai/contexts/accountSelector'
import { useMockAccountSelectorLoading } from './useMockAccountSelectorLoading'

/** A site's slot: for a moment after it appears, and while it takes over what is chosen elsewhere. */
export function useIsSlotLoading({
  num,
  loadingDuration,
}: {
  num: number
  loadingDuration?: number
}): boolean {
  const [syncLoading] = useAccountSelectorSyncLoadingAtom()
  const { isLoading } = useMockAccountSelectorLoading(loadingDuration)
  return isLoading || syncLoading[num]?.isLoading === true
}
