/*
 * Shows how many wallets a member has referred, and a numbered row for each wallet in the list.
 * Pressing a row hands that wallet's addresses, together with the networks of the whole answer, to
 * the modal opened by useNavigateToWalletAddresses. A total of 0 or none gives the empty state
 * instead.
 */
import { useIntl } from 'react-intl'
import { ListView, SectionHeader } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferredWallets } from '@shared/types/referral'
import { EmptyData } from './EmptyData'
import { ReferredTotal } from './ReferredTotal'
import { useNavigateToWalletAddresses } from './useNavigateToWalletAddresses'

/**
 * Above this the count is cut off: 999 is shown as 999, and 1000 as 999+.
 */
const maxShownAddresses = 999

/** The wallets that are bound to the member's codes. They have no names: what they are called there is their owners'. */
export function ReferredWalletList({ total = 0, items, networks = [] }: Partial<ReferredWallets>) {
  const { formatMessage } = useIntl()
  // Taken once here, since a hook can't be called from renderItem. A row's title comes from its
  // place, so index 0 is "Wallet 1" and the number changes if the order does.
  const openAddresses = useNavigateToWalletAddresses()
  return (
    <>
      <ReferredTotal
        label={formatMessage({ id: ETranslations.referral_referred_total_wallets })}
        total={total}
      />
      {total === 0 ? (
        <EmptyData />
      ) : (
        <>
          <SectionHeader
            title={formatMessage({ id: ETranslations.referral_your_referred_wallets_details })}
          />
          <ListView
            data={items}
            scrollEnabled={false}
            renderItem={({ item: wallet, index }) => (
              <ListItem
                drillIn
                title={`Wallet ${index + 1}`}
                subtitle={formatMessage(
                  { id: ETranslations.referral_your_referred_wallets_more_address },
                  { amount: wallet.total > maxShownAddresses ? `${maxShownAddresses}+` : wallet.total },
                )}
                onPress={() => openAddresses({ items: wallet.items, networks })}
              />
            )}
          />
        </>
      )}
    </>
  )
}
