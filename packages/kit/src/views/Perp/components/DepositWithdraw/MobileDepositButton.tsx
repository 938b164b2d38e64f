/*
 * Draws a small plus button that opens the deposit and withdrawal modal with depositing chosen;
 * the press doesn't wait for the modal's promise.
 */
import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useShowDepositWithdrawModal } from './useShowDepositWithdrawModal'

export function MobileDepositButton() {
  const { formatMessage } = useIntl()
  const { showDepositWithdrawModal } = useShowDepositWithdrawModal()
  return (
    <IconButton
      testID="perp-trading-form-mobile-deposit-button"
      icon="PlusCircleSolid"
      size="small"
      variant="tertiary"
      title={formatMessage({ id: ETranslations.perp_trade_deposit })}
      onPress={() => void showDepositWithdrawModal('deposit')}
    />
  )
}
