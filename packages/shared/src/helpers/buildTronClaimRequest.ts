import { buildTronClaimResourceParams } from './buildTronClaimResourceParams'

/** What asks the provider to give an account free energy, for `sendProxyRequestWithTrxRes`. */
export function buildTronClaimRequest({
  accountAddress: fromAddress,
  isTestnet,
}: {
  accountAddress: string
  isTestnet: boolean
}) {
  const {
    claimSource: sourceFlag,
    timestamp,
    signed,
  } = buildTronClaimResourceParams({ accountAddress: fromAddress, isTestnet })
  const url = '/api/tronRent/addFreeTronRentRecord'
  return { method: 'post', url, data: { fromAddress, sourceFlag, timestamp, signed }, params: {} }
}
