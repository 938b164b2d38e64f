/*
 * Pushes the chain selector modal with the caller's parameters. The navigation object is split off
 * first, as it only serves the push, and the store is neither read nor changed.
 */
import type { Getter, Setter } from 'jotai'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { EChainSelectorPages, EModalRoutes, type ChainSelectorParamList } from '@shared/routes'

/** Opens the page on which the slot's network is chosen. */
export function showChainSelector(
  _get: Getter,
  _set: Setter,
  {
    navigation,
    ...params
  }: ChainSelectorParamList[EChainSelectorPages.AccountChainSelector] & {
    navigation: Pick<AppNavigation, 'pushModal'>
  },
): void {
  navigation.pushModal(EModalRoutes.ChainSelectorModal, {
    screen: EChainSelectorPages.AccountChainSelector,
    params,
  })
}
