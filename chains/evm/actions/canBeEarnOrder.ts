import type { StakingInfo } from '@shared/types/stakingInfo'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'

/** Not what pays somebody, lets somebody take tokens or creates a contract: a provider's server may put that in an order's place. */
export function canBeEarnOrder({
  tx: { to, data },
  stakingInfo: { send },
}: {
  tx: { to: string; data?: string }
  stakingInfo: StakingInfo
}): boolean {
  if (!to || checkIsEmptyData(data) || new EVMContractDecoder().isStandardCall({ data })) return false
  // The provider's contract takes a deposit. The token's own would only give it away, by whatever function.
  return send?.token.address.toLowerCase() !== to.toLowerCase()
}
