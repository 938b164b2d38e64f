/*
 * Turns the answer of an address check into a row of badges: the user's own names first, then the
 * resolved address, then the server's badges. If the check came to no result, a refresh button
 * takes the place of the row. It keeps no state: a press on refresh and a newly chosen address
 * both go up to the owner of the check.
 */
import { useIntl } from 'react-intl'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { IconButton, isIconName, XStack } from '@components/index'
import { toBadgeType } from '@kit/utils/toBadgeType'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressBadge } from './AddressBadge'
import { ResolvedAddress } from './ResolvedAddress'

type AddressInputBadgeGroupProps = {
  result?: AddressQueryResult
  setResolveAddress: (address: string) => void
  onRefresh: () => void
}

/** What is known of a recipient. */
export function AddressInputBadgeGroup(props: AddressInputBadgeGroupProps) {
  const { result, setResolveAddress, onRefresh } = props
  const { formatMessage } = useIntl()
  if (!result) return null
  // Tested before the badges, so whatever else an unknown answer holds is not shown.
  if (result.validStatus === 'unknown') {
    return (
      <IconButton
        icon="RefreshCwOutline"
        title={formatMessage({ id: ETranslations.global_refresh })}
        variant="tertiary"
        size="small"
        onPress={onRefresh}
      />
    )
  }
  // Missing lists become empty ones, so the count and the loop below need no check.
  const {
    walletAccountName,
    addressBookName,
    resolveAddress,
    resolveOptions = [],
    addressBadges = [],
  } = result
  const hasBadges = walletAccountName || addressBookName || resolveAddress || addressBadges.length > 0
  // An empty row would still take up a gap in the column around it.
  if (!hasBadges) return null
  return (
    <XStack gap="$2" flexWrap="wrap">
      {walletAccountName && <AddressBadge title={walletAccountName} badgeType="success" />}
      {addressBookName && <AddressBadge title={addressBookName} badgeType="success" />}
      {resolveAddress && (
        <ResolvedAddress value={resolveAddress} options={resolveOptions} onChange={setResolveAddress} />
      )}
      {addressBadges.map(({ label, type, tip, icon = '' }) => (
        <AddressBadge
          key={label}
          title={label}
          badgeType={toBadgeType(type)}
          content={tip}
          icon={isIconName(icon) ? icon : undefined}
        />
      ))}
    </XStack>
  )
}
