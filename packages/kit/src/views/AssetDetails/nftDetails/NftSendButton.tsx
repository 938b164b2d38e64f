/*
 * Fills the page's footer with the send action, which opens the send dialog for this one NFT.
 * Whether it can be sent at all is decided by the view that renders it.
 */
import { useIntl } from 'react-intl'
import { Page, Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSendRoutes } from '@shared/routes'
import type { NftDetailsParams } from './NftDetailsView'

export function NftSendButton({ accountId, networkId, collectionAddress, itemId }: NftDetailsParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const send = () => {
    // A watched account has no key to sign with, so the press ends in a message and the dialog
    // isn't opened.
    if (accountHelpers.isWatchingAccount({ accountId })) {
      Toast.message({ title: formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account }) })
      return
    }
    navigation.pushModal(EModalRoutes.SendModal, {
      screen: EModalSendRoutes.SendDataInput,
      params: { accountId, networkId, isNFT: true, nft: { collectionAddress, itemId } },
    })
  }
  return <Page.Footer onConfirmText={formatMessage({ id: ETranslations.global_send })} onConfirm={send} />
}
