import { useCallback } from 'react'
import { useInPageDialog, useMedia } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'
import type { DepositWithdrawAction } from './DepositWithdrawContent'
import { showDepositWithdrawDialog } from './showDepositWithdrawDialog'

/** What was pressed last: the phone's page has no parameters. */
let lastAction: DepositWithdrawAction = 'deposit'
export const getLastAction = (): DepositWithdrawAction => lastAction

/** Leads to deposits and withdrawals: over the page on wide windows, on a page of their own on phones. */
export function useShowDepositWithdrawModal() {
  const { gtMd } = useMedia()
  const navigation = useAppNavigation()
  const dialog = useInPageDialog()
  const showDepositWithdrawModal = useCallback(
    async (actionType: DepositWithdrawAction = 'deposit') => {
      lastAction = actionType
      if (gtMd) await showDepositWithdrawDialog({ actionType }, dialog)
      else {
        navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.MobileDepositWithdrawModal })
      }
    },
    [gtMd, navigation, dialog],
  )
  return { showDepositWithdrawModal }
}
