/*
 * Shows the active account's address with a copy button, or a button that leads to the receive
 * flow when there is no single address to show outright. The choice is made from the active
 * account, and useReceive supplies the way onward. It is used inside the exchange option, where
 * the address is to be pasted elsewhere.
 */
import { useIntl } from 'react-intl'
import { Button, SizableText, useClipboard, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { WatchOnlyBadge } from '@kit/components/Address/WatchOnlyBadge'
import { AddressAlerts } from '@kit/components/AddressAlerts/AddressAlerts'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { useReceive } from './useReceive'

/** The address to be given to others. Where it has to be chosen or checked first, the way there. */
export function OwnAddress() {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const receive = useReceive()
  const { account, network, wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Such wallets have their address proved on the device, which the page behind receive offers.
  // Showing it here would pass over that step.
  const isUnchecked = accountHelpers.isHwOrQrWallet({ walletId: wallet?.id })
  // On all networks at once no single network is settled, so receive first asks for a token. Past
  // this check, account, address and network are known to exist.
  if (!account?.address || !network || network.isAllNetworks || isUnchecked) {
    return (
      <Button icon="QrCodeOutline" onPress={receive}>
        {formatMessage({ id: ETranslations.receive_from_wallet_desc })}
      </Button>
    )
  }
  const { id, address } = account
  return (
    <YStack gap="$3" p="$4" borderRadius="$3" bg="$bgSubdued">
      <XStack alignItems="center" gap="$2">
        <NetworkAvatar networkId={network.id} size="$5" />
        <SizableText size="$bodyMdMedium" flexShrink={1}>
          {network.name}
        </SizableText>
        <WatchOnlyBadge accountId={id} />
      </XStack>
      <AddressAlerts account={account} networkId={network.id} />
      <Address address={address} />
      <Button icon="Copy3Outline" onPress={() => copyText(address, getCopiedAddressText({ accountId: id }))}>
        {formatMessage({ id: ETranslations.global_copy_address })}
      </Button>
    </YStack>
  )
}
