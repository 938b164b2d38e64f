/*
 * Gives a function that opens a staking page where it belongs: pushed onto the current navigator
 * when the caller already sits in a modal, otherwise inside the staking modal by way of the root
 * navigator. The params are typed by the page's name, so one page can't be given another's.
 */
import { CommonActions } from '@react-navigation/native'
import { useCallback } from 'react'
import { rootNavigationRef, useIsModalPage } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  EModalRoutes,
  ERootRoutes,
  type EModalStakingRoutes,
  type ModalStakingParamList,
} from '@shared/routes'

type PageWithParams = Exclude<EModalStakingRoutes, EModalStakingRoutes.InvestmentDetails>

/** Opens a page over the earn pages, or the next one where such a page is open already. */
export function useOpenStakingPage() {
  const navigation = useAppNavigation()
  const isModalPage = useIsModalPage()
  return useCallback(
    <Name extends PageWithParams>(screen: Name, params: ModalStakingParamList[Name]) => {
      if (isModalPage) navigation.push(screen, params)
      else {
        // Nested from the outside in: the root's modal route, the staking modal, then the page
        // with its params.
        const target = { screen: EModalRoutes.StakingModal, params: { screen, params } }
        rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal, target))
      }
    },
    [navigation, isModalPage],
  )
}
