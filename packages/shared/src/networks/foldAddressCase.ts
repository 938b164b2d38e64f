import { IMPL_ALPH, IMPL_SOL } from './chainImpls'
import { networkHelpers } from './networkHelpers'

/** Letter case is part of these addresses, and no checksum tells a wrong one from the right one. */
const implsMindingCase = [IMPL_ALPH, IMPL_SOL]

type AddressOnNetwork = { networkId?: string; address: string }

/** For comparing addresses: in another letter case, some belong to nobody, and what is sent there is lost. */
export const foldAddressCase = ({ networkId, address }: AddressOnNetwork): string =>
  implsMindingCase.includes(networkHelpers.getNetworkImpl({ networkId })) ? address : address.toLowerCase()

/** Whether an address of the network is the same as the other text. */
export const isSameAddress = ({ other, ...one }: AddressOnNetwork & { other: string }): boolean =>
  foldAddressCase(one) === foldAddressCase({ ...one, address: other })
