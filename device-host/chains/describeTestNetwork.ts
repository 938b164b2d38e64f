import { ENetworkStatus } from '@shared/endpoints/serverEnums'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** A test chain on this machine, as the wallet lists it. */
export const describeTestNetwork = ({
  impl,
  chainId,
  name,
  ...fields
}: Pick<ServerNetwork, 'impl' | 'chainId' | 'name' | 'symbol' | 'decimals' | 'feeMeta'> &
  Partial<ServerNetwork>): ServerNetwork => ({
  id: `${impl}--${chainId}`,
  impl,
  chainId,
  code: name,
  shortcode: name,
  shortname: name,
  name,
  logoURI: '',
  status: ENetworkStatus.LISTED,
  isTestnet: true,
  defaultEnabled: true,
  backendIndex: true,
  explorerURL: '',
  ...fields,
})
