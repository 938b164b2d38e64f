/*
 * Lists the wallet addresses that the route's params select, for as long as the member is logged
 * in.
 */
import { useIntl } from 'react-intl'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalReferFriendsRoutes, ModalReferFriendsParamList } from '@shared/routes'
import { ReferFriendsPage } from '../components'
import { useRedirectWhenNotLoggedIn } from '../hooks/useRedirectWhenNotLoggedIn'
import { WalletAddressList } from '../referred/WalletAddressList'

type Route = EModalReferFriendsRoutes.YourReferredWalletAddresses

export default function YourReferredWalletAddresses() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalReferFriendsParamList, Route>()
  useRedirectWhenNotLoggedIn()
  // The page's own scrolling is off, which leaves it to the list. The params are handed on whole,
  // so their names must match the props of WalletAddressList.
  return (
    <ReferFriendsPage title={formatMessage({ id: ETranslations.btc_addresses_title })} scrollEnabled={false}>
      <WalletAddressList {...params} />
    </ReferFriendsPage>
  )
}
