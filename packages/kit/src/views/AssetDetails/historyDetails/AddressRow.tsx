import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'

type AddressRowProps = { label: string; address: string; networkId: string; addressMap?: AddressBadges }

/** An address, whole, and whose it is. */
export function AddressRow({ label, address, networkId, addressMap }: AddressRowProps) {
  const shownAddress = useDisplayAddress({ networkId, address })
  return (
    <InfoItem
      label={label}
      renderContent={shownAddress}
      showCopy
      description={<AddressInfo address={address} networkId={networkId} addressMap={addressMap} />}
    />
  )
}
