import { Badge, XStack } from '@components/index'
import { buildAddressMapInfoKey } from '@chains/display'
import { useAddressNames } from '@kit/hooks/useAddressNames'
import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'
import { AccountNameSwitch } from './AccountNameSwitch'

type AddressInfoProps = {
  address: string
  networkId: string
  /** Whose page this is, in case several wallets have the address. */
  accountId?: string
  /** What the server knows of addresses. */
  addressMap?: AddressBadges
  /** The name of an own account leads to it. */
  allowClickAccountNameSwitch?: boolean
}

/** Stands beneath an address and says whose it is. Draws nothing for a stranger's. */
export function AddressInfo(props: AddressInfoProps) {
  const { address, networkId, accountId, addressMap, allowClickAccountNameSwitch } = props
  const { walletAccountName, walletAccountId, addressBookName } = useAddressNames({
    address,
    networkId,
    accountId,
  })
  const label = addressMap?.[buildAddressMapInfoKey({ networkId, address })]?.label
  if (!walletAccountName && !addressBookName && !label) return null
  return (
    <XStack gap="$1.5" flexWrap="wrap">
      {walletAccountName &&
        (allowClickAccountNameSwitch && walletAccountId ? (
          <AccountNameSwitch name={walletAccountName} accountId={walletAccountId} networkId={networkId} />
        ) : (
          <Badge badgeType="success">{walletAccountName}</Badge>
        ))}
      {addressBookName && <Badge badgeType="success">{addressBookName}</Badge>}
      {label && <Badge>{label}</Badge>}
    </XStack>
  )
}
