/*
 * Lists the served networks whose nodes answer and belong to the expected chain. `describeNetwork`
 * asks each node in parallel, and `fetchNetworks` parts the outcomes into networks to list and
 * failures.
 */
import { ENetworkStatus } from '@shared/endpoints/serverEnums'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { Call } from '../Call'
import { feeUnit } from '../chain/feeUnit'
import type { ServedNetwork } from '../createServedNetwork'
import { WalletServerError } from '../WalletServerError'

const describeNetwork = async (network: ServedNetwork): Promise<ServerNetwork> => {
  const { id, chainId, name, symbol, isTestnet, explorerURL, node } = network
  const [nodeChainId, block] = await Promise.all([node.send('eth_chainId', []), node.getBlock('latest')])
  // Nodes answer in hex, so both sides are compared as numbers: `0x89` equals 137. A mismatch
  // throws, which leaves the network out just like a silent node.
  if (BigInt(nodeChainId) !== BigInt(chainId)) {
    throw new WalletServerError({ code: 502, message: `The node of ${name} belongs to another chain` })
  }
  return {
    id,
    impl: 'evm',
    chainId,
    code: name,
    shortcode: name,
    shortname: name,
    name,
    symbol,
    decimals: 18,
    logoURI: '',
    feeMeta: { ...feeUnit, isEIP1559FeeEnabled: Boolean(block?.baseFeePerGas), isWithL1BaseFee: false },
    status: ENetworkStatus.LISTED,
    isTestnet,
    defaultEnabled: true,
    backendIndex: true,
    explorerURL,
  }
}

/** A network whose node doesn't answer is left out; when none does, the call fails and the app keeps its list. */
export const fetchNetworks: Call<'fetchNetworks'> = async ({ networks }) => {
  // Unlike `Promise.all`, this waits for every node and keeps the order of the networks, so one
  // failure doesn't reject the rest.
  const found = await Promise.allSettled(networks.map(describeNetwork))
  const listed = found.flatMap((result) => (result.status === 'fulfilled' ? [result.value] : []))
  const failure = found.find((result) => result.status === 'rejected')
  // With no networks served there is no failure either, and the empty list is returned.
  if (failure && listed.length === 0) throw failure.reason
  return listed
}
