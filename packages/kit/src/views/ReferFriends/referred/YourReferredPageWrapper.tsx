/*
 * Puts the referred wallets and the hardware orders in two tabs of one page. The tabs get no data
 * from here, and the page itself doesn't scroll.
 */
import { useIntl } from 'react-intl'
import { Tabs } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferFriendsPage } from '../components'
import { useRedirectWhenNotLoggedIn } from '../hooks/useRedirectWhenNotLoggedIn'
import { HardwareSales } from './HardwareSales'
import { WalletList } from './WalletList'

export function YourReferredPageWrapper() {
  const { formatMessage } = useIntl()
  // Its result isn't used and nothing waits for it, so the page below is rendered in any case.
  useRedirectWhenNotLoggedIn()
  return (
    <ReferFriendsPage title={formatMessage({ id: ETranslations.referral_referred })} scrollEnabled={false}>
      <Tabs.Container>
        <Tabs.Tab name={formatMessage({ id: ETranslations.referral_your_referred_wallets_details })}>
          <WalletList />
        </Tabs.Tab>
        <Tabs.Tab name={formatMessage({ id: ETranslations.referral_order_info })}>
          <HardwareSales />
        </Tabs.Tab>
      </Tabs.Container>
    </ReferFriendsPage>
  )
}
