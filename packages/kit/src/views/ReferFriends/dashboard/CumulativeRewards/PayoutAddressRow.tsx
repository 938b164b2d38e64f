/*
 * Shows the payout part of the summary in one of two forms: a prompt to add an address when there
 * is none, otherwise the shortened address with its network and an edit button. Both buttons open
 * the same editor.
 */
import { useIntl } from 'react-intl'
import { Button, IconButton, SizableText, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralSummary } from '@shared/types/referral'
import { DescriptionItem } from '../RewardCard/DescriptionItem'
import { useNavigateToEditAddress } from '../../hooks/useNavigateToPages'

/** Where rewards go, and when the next ones do. */
export function PayoutAddressRow({ payout }: Pick<ReferralSummary, 'payout'>) {
  const { formatMessage } = useIntl()
  const { address, enabledNetworks, nextAt } = payout
  const openEditAddress = useNavigateToEditAddress()
  // The editor takes the payable networks from its caller, so they are handed over from the
  // summary already loaded here.
  const edit = () => openEditAddress({ enabledNetworks })
  // Returns before the date is looked at: without an address no next payout is shown, even if
  // `nextAt` is set.
  if (!address) {
    return (
      <XStack alignItems="center" flexWrap="wrap" gap="$3">
        <SizableText size="$bodyMd" flexGrow={1} flexShrink={1} flexBasis={160}>
          {formatMessage({ id: ETranslations.referral_no_payout_address })}
        </SizableText>
        <Button size="small" variant="primary" ml="auto" onPress={edit}>
          {formatMessage({ id: ETranslations.referral_add_payout_address })}
        </Button>
      </XStack>
    )
  }
  // The date row appears only for a real point in time. An unreadable `nextAt` parses to NaN, and
  // NaN > 0 is false; "1970-01-01T00:00:00Z" parses to 0 and is left out, too.
  return (
    <YStack gap="$2">
      <DescriptionItem
        label={formatMessage({ id: ETranslations.referral_payout_address })}
        value={
          <XStack alignItems="center" gap="$1.5" ml="auto">
            <NetworkAvatar networkId={address.networkId} size="$5" />
            <Address isShort {...address} color="$text" />
            <IconButton
              icon="PencilOutline"
              title={formatMessage({ id: ETranslations.global_edit })}
              variant="tertiary"
              size="small"
              my="$-1.5"
              mr="$-1.5"
              onPress={edit}
            />
          </XStack>
        }
      />
      {Date.parse(nextAt) > 0 && (
        <DescriptionItem
          label={formatMessage({ id: ETranslations.referral_next_payout })}
          value={formatDate(nextAt, { hideSeconds: true })}
        />
      )}
    </YStack>
  )
}
