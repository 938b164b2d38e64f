/*
 * Lays out the address, the network and the transaction of a payout, as the dialog of PayoutRow
 * shows them. The payout's network id serves the address and network rows, and also decides
 * through the explorer check whether the transaction can be opened.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { NetworkInfoItem } from '@kit/components/InfoItem/NetworkInfoItem'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { openTransactionDetailsUrl } from '@kit/utils/openExplorer'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralPayout } from '@shared/types/referral'

/** Where a payout went. */
export function PayoutDetails({ networkId, address, tx }: ReferralPayout) {
  const { formatMessage } = useIntl()
  // When the network has no explorer, the transaction row gets no handler to open it, but its id
  // can still be copied.
  const hasExplorer = useHasExplorer({ networkId })
  return (
    <YStack gap="$2">
      <AddressInfoItem
        label={formatMessage({ id: ETranslations.referral_payout_address })}
        address={address}
        networkId={networkId}
      />
      <NetworkInfoItem networkId={networkId} />
      <InfoItem
        label={formatMessage({ id: ETranslations.history_transaction_id })}
        renderContent={<Address address={tx} />}
        copyValue={tx}
        showCopy
        openWithUrl={hasExplorer ? () => openTransactionDetailsUrl({ networkId, txid: tx }) : undefined}
      />
    </YStack>
  )
}
