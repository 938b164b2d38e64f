/*
 * Adds a row with the receiving account to the details of a transaction opened from a
 * notification. The account is looked up by its id and network, and its address goes to
 * AddressRow.
 */
import { useIntl } from 'react-intl'
import { Divider } from '@components/index'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { useAccountData } from '@kit/hooks/useAccountData'
import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressRow } from './AddressRow'

type NotificationAccountInfoProps = {
  notificationAccountId?: string
  networkId: string
  allowClickAccountNameSwitch?: boolean
  addressMap?: AddressBadges
}

/** Which of the user's accounts a notification was about. */
export function NotificationAccountInfo({
  notificationAccountId,
  networkId,
  ...info
}: NotificationAccountInfoProps) {
  const { formatMessage } = useIntl()
  const { account } = useAccountData({ accountId: notificationAccountId, networkId })
  // The normalized form is preferred, and an empty one falls back to the plain address.
  const address = account?.addressDetail.normalizedAddress || account?.address
  // Returns before the divider, so no stray line appears while the account is unknown or has no
  // address.
  if (!address) return null
  return (
    <>
      <Divider mx="$5" />
      <InfoItemGroup>
        <AddressRow
          label={formatMessage({ id: ETranslations.history_notification_receiver_label })}
          address={address}
          networkId={networkId}
          accountId={notificationAccountId}
          {...info}
        />
      </InfoItemGroup>
    </>
  )
}
