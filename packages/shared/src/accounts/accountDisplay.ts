import { ALL_NETWORK_ACCOUNT_MOCK_ADDRESS } from '@shared/constants/tokenAddresses'

export const isAllNetworkMockAddress = ({ address }: { address?: string }): boolean =>
  address === ALL_NETWORK_ACCOUNT_MOCK_ADDRESS

export const buildBaseAccountName = ({
  mainName,
  nextAccountId,
}: {
  mainName?: string
  nextAccountId: number
}): string => `${mainName || 'Account'} ${nextAccountId}`

/** Keeps both ends, by which people compare addresses. All of a chain may begin with its name. */
export function shortenAddress({
  address: fullAddress = '',
  leadingLength = 6,
  trailingLength = 4,
}: {
  address?: string
  leadingLength?: number
  trailingLength?: number
}): string {
  const address = fullAddress.replace(/^[a-z]+:/, '')
  if (address.length <= leadingLength + trailingLength) return address
  return `${address.slice(0, leadingLength)}…${address.slice(address.length - trailingLength)}`
}
