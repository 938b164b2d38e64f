import { IMPL_LIGHTNING_TESTNET } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'

export const checkIsTestnet = ({ networkId }: { networkId: string }): boolean =>
  networkHelpers.getNetworkImpl({ networkId }) === IMPL_LIGHTNING_TESTNET
