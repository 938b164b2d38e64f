import type { ReactNode } from 'react'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { Address } from '../Address/Address'
import { InfoItem } from './InfoItem'

type AddressInfoItemProps = {
  label: string
  address: string
  networkId: string
  description?: ReactNode
  /** The explorer opens outside of the app. */
  openInExternal?: boolean
}

/** An address to copy, and to look up in the network's explorer. */
export function AddressInfoItem({
  label,
  address,
  networkId,
  description,
  openInExternal,
}: AddressInfoItemProps) {
  const hasExplorer = useHasExplorer({ networkId })
  return (
    <InfoItem
      label={label}
      renderContent={<Address address={address} networkId={networkId} />}
      description={description}
      showCopy
      copyValue={useDisplayAddress({ networkId, address })}
      openWithUrl={
        hasExplorer ? () => openExplorerAddressUrl({ networkId, address, openInExternal }) : undefined
      }
    />
  )
}
