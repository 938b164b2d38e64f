/*
 * Draws the row of an address that was found. The mock address and the id of all networks are
 * sorted out first, and the avatar, title and subtitle are then built from what is left. With
 * `accountInfo` the name stands above the short address and the account's worth; without it the
 * address itself is the title and the network's name stands below.
 */
import { SizableText, XStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { AccountWorth } from '@kit/components/AccountWorth/AccountWorth'
import { getAccountWorth } from '@kit/components/AccountWorth/getAccountWorth'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { FoundAddress } from '@shared/types/universalSearch'

type UniversalSearchAddressItemProps = { found: FoundAddress; onPress: () => void }

/** An own account by its name, or a stranger's address. */
export function UniversalSearchAddressItem({ found, onPress }: UniversalSearchAddressItemProps) {
  const { addressInfo, network, accountInfo, account, indexedAccount, accountsValue } = found
  const displayAddress = addressInfo?.displayAddress
  // A mock address mustn't be shown as if it were real: the `address &&` checks below then leave
  // it out.
  const address = accountHelpers.isAllNetworkMockAddress({ address: displayAddress }) ? '' : displayAddress
  // Stays undefined for all networks, so that the address, the avatar and the worth aren't tied to
  // the id of a single one.
  const networkId = networkHelpers.isAllNetwork({ networkId: network?.id }) ? undefined : network?.id
  // Shown only beside an own account, and left out where no worth comes back.
  const worth = getAccountWorth({ known: accountsValue, networkId, accountId: account?.id })
  const shortAddress = address && <Address isShort address={address} networkId={networkId} />
  return (
    <ListItem
      minHeight={60}
      renderAvatar={
        <AccountAvatar
          aria-hidden
          address={address}
          account={account}
          indexedAccount={indexedAccount}
          networkId={networkId}
        />
      }
      title={
        accountInfo?.formattedName ??
        (address && (
          <Address isShort size="$bodyLgMedium" color="$text" address={address} networkId={networkId} />
        ))
      }
      titleProps={{ numberOfLines: 1, maxWidth: '100%' }}
      subtitle={
        accountInfo ? (
          <XStack alignItems="center" gap="$1.5" maxWidth="100%">
            {shortAddress}
            {worth && <AccountWorth worth={worth} isExplained={false} />}
          </XStack>
        ) : (
          <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} maxWidth="100%">
            {network?.name}
          </SizableText>
        )
      }
      onPress={onPress}
    />
  )
}
