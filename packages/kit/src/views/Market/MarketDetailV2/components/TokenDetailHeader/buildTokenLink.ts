import { WEB_APP_URL } from '@shared/constants/buildSettings'
import { networkHelpers } from '@shared/networks/networkHelpers'

export type SharedToken = {
  networkId: string
  /** Empty for the network's coin. */
  address: string
  isNative?: boolean
}

export function buildTokenLink({ networkId, address, isNative }: SharedToken): string {
  const network = networkHelpers.getNetworkShortCode({ networkId }) ?? networkId
  return `${WEB_APP_URL}/market/token/${network}/${address}${isNative === true ? '?isNative=true' : ''}`
}
