import { AddressInfo } from '../../AddressInfo/AddressInfo'
import type { TxActionDetail } from './TxActionCommonDetailView'
import { WholeAddress } from './WholeAddress'

/** An address as a detail row shows it: whole, with its owner beneath. */
export const describeAddress = (address: string | undefined, networkId: string): TxActionDetail => ({
  content: address && <WholeAddress address={address} networkId={networkId} />,
  description: { content: address && <AddressInfo address={address} networkId={networkId} /> },
})
