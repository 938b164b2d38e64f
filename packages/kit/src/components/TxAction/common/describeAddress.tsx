import { Address } from '../../Address/Address'
import { AddressInfo } from '../../AddressInfo/AddressInfo'
import type { TxActionDetail } from './TxActionCommonDetailView'

/** An address as a detail row shows it: whole, with its owner beneath. */
export const describeAddress = (address: string | undefined, networkId: string): TxActionDetail => ({
  content: address && <Address address={address} networkId={networkId} />,
  description: { content: address && <AddressInfo address={address} networkId={networkId} /> },
})
