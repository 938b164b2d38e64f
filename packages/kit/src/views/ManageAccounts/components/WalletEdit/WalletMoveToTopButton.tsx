/*
 * Provides the menu item that moves a wallet to the front of the list, and renders nothing if the
 * wallet is there already. The new order is set by the background service, which is asked to emit
 * an event.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type WalletMoveToTopButtonProps = {
  wallet: RefilledWallet
  firstWallet: RefilledWallet
  onClose: () => void
}

export function WalletMoveToTopButton({ wallet, firstWallet, onClose }: WalletMoveToTopButtonProps) {
  const intl = useIntl()
  if (wallet.id === firstWallet.id) return null
  // With wallets A, B and C, a press on C sends C as the target and A as the end.
  const move = () =>
    backgroundApiProxy.serviceAccount.insertWalletOrder({
      targetWalletId: wallet.id,
      endWalletId: firstWallet.id,
      emitEvent: true,
    })
  return (
    <ActionList.Item
      icon="AlignTopOutline"
      label={intl.formatMessage({ id: ETranslations.market_move_to_top })}
      onClose={onClose}
      onPress={() => tryWithToast(move)}
    />
  )
}
