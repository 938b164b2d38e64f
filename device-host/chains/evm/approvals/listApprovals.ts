/*
 * Builds the overview of who may still move an address's tokens. The chain's logs only yield
 * candidates, pairs of token and spender. Each pair is then checked against the token's current
 * allowance, and what is still open is narrowed to contracts that readTokens describes. The rest
 * is grouped by spender and returned with maps that describe the tokens and name the known
 * spenders.
 */
import { MaxUint256 } from 'ethers'
import type { ApprovalMaps, ServerContractApproval } from '@shared/types/contractApproval'
import { assetKey } from '../../assetKey'
import { describeTokenBalance } from '../../describeTokenBalance'
import { topicsOfApprovals } from '../assetTopics'
import type { EvmNetwork } from '../createEvmNetwork'
import { readApprovals } from '../readApprovals'
import { readContractValue } from '../readContractValue'
import { readTokens } from '../readTokens'
import { nameSpenders } from './nameSpenders'

type Candidate = { contract: string; spender: string; blockNumber: number }

/** Whom the address ever gave leave to move which token, and when last. */
const findCandidates = async ({
  network: { node },
  address,
}: {
  network: EvmNetwork
  address: string
}): Promise<Candidate[]> => {
  // The search begins at block 0, because an allowance stays open until it is used or changed,
  // however old it is.
  const logs = await node.getLogs({ fromBlock: 0, toBlock: 'latest', topics: topicsOfApprovals(address) })
  const found = logs.flatMap((log) =>
    readApprovals([log]).map(
      ({ contract, spender }) =>
        [`${contract}_${spender}`, { contract, spender, blockNumber: log.blockNumber }] as const,
    ),
  )
  // A later entry replaces an earlier one under the same key, and logs come in chain order.
  // Approvals of one pair in blocks 5 and 9 leave one candidate with block 9.
  return [...new Map(found).values()]
}

/** Some tokens take less than they were told to, but nobody has so much of one. */
const isUnlimited = (allowance: bigint) => allowance > MaxUint256 / 2n

/** What contracts may move of the address's tokens now: not what was logged counts, but what the tokens say. */
export const listApprovals = async ({
  network,
  address,
  locale,
}: {
  network: EvmNetwork
  address: string
  locale?: string
}): Promise<ApprovalMaps & { contractApprovals: ServerContractApproval[] }> => {
  const { id: networkId, node } = network
  const candidates = await findCandidates({ network, address })
  const answers = await Promise.all(
    candidates.map(async (candidate) => {
      const { contract, spender } = candidate
      const args = [address, spender]
      const allowance = await readContractValue({ node, contract, name: 'allowance', args })
      // Allowances taken back or used up read as 0 and drop out here, as does a contract that
      // gives no number.
      return typeof allowance === 'bigint' && allowance > 0n ? [{ ...candidate, allowance }] : []
    }),
  )
  const open = answers.flat()
  const tokens = await readTokens({ network, contracts: [...new Set(open.map(({ contract }) => contract))] })
  const known = new Set(tokens.map((token) => token.address))
  const shown = open.filter(({ contract }) => known.has(contract))
  const spenders = [...new Set(shown.map(({ spender }) => spender))]
  const contractApprovals = spenders.map(async (contractAddress) => {
    const approvals = shown.filter(({ spender }) => spender === contractAddress)
    // Each spender comes from the shown list, so there is at least one block number to choose
    // from. Without any, Math.max would give -Infinity.
    const newest = await node.getBlock(Math.max(...approvals.map(({ blockNumber }) => blockNumber)))
    // Block times are in seconds and the result is in milliseconds: 12 becomes 12000. If the node
    // finds no block, the time is 0.
    return {
      networkId,
      contractAddress,
      approvals: approvals.map(({ contract, allowance }) => ({
        tokenAddress: contract,
        allowance: allowance.toString(),
        isInfiniteAmount: isUnlimited(allowance),
      })),
      latestApprovalTime: (newest?.timestamp ?? 0) * 1000,
      highestRiskLevel: 0,
    }
  })
  return {
    contractApprovals: await Promise.all(contractApprovals),
    tokenMap: Object.fromEntries(
      tokens.map((info) => [assetKey({ networkId, contract: info.address }), describeTokenBalance({ info })]),
    ),
    contractMap: nameSpenders({ networkId, locale }),
  }
}
