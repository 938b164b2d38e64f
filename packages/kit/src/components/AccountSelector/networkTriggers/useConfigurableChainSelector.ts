import { useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EChainSelectorPages, EModalRoutes, type ChainSelectorParams } from '@shared/routes'

/** Opens a page on which the user picks a network for whatever the caller wants. */
export function useConfigurableChainSelector(): (params: ChainSelectorParams) => void {
  const navigation = useAppNavigation()
  return useCallback(
    (params) =>
      navigation.pushModal(EModalRoutes.ChainSelectorModal, {
        screen: EChainSelectorPages.ChainSelector,
        params,
      }),
    [navigation],
  )
}
