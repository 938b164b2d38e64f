import { Icon, XStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'

type AddressRowProps = {
  label: string
  address: string
  /** The account didn't sign it: it may imitate another one, and can't be copied. */
  isUnsigned?: boolean
  networkId: string
  /** Whose it is, in case several wallets have it. */
  accountId?: string
  addressMap?: AddressBadges
  allowClickAccountNameSwitch?: boolean
}

/** An address, whole, and whose it is. */
export function AddressRow({ label, address, isUnsigned = false, ...owner }: AddressRowProps) {
  const { networkId } = owner
  const shownAddress = useDisplayAddress({ networkId, address })
  return (
    <InfoItem
      label={label}
      renderContent={
        isUnsigned ? (
          <XStack alignItems="center" gap="$2" flexShrink={1}>
            <Icon name="ErrorOutline" size="$5" color="$iconCaution" />
            <Address address={address} networkId={networkId} color="$textCaution" userSelect="none" />
          </XStack>
        ) : (
          <Address address={address} networkId={networkId} />
        )
      }
      showCopy={!isUnsigned}
      copyValue={shownAddress}
      description={<AddressInfo address={address} {...owner} />}
    />
  )
}
