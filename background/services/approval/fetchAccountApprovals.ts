import type { BackgroundApi } from '@background/api/BackgroundApi'
import { askInTime } from '@chains/base/nodes/askInTime'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { TX_RISKY_LEVEL_SPAM } from '@shared/constants/history'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { getNetworksSupportBulkRevokeApproval } from '@shared/networks/getNetworksSupportBulkRevokeApproval'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ApprovalMaps, ContractApproval } from '@shared/types/contractApproval'
import { fetchGivenApprovals } from './fetchGivenApprovals'

export type ApprovalsQuery = {
  accountId: string
  networkId: string
  indexedAccountId?: string
  /** Of all networks, only those that the user wants to see. */
  networksEnabledOnly?: boolean
  /** Saves looking it up. */
  accountAddress?: string
}

export type AccountApprovals = ApprovalMaps & {
  contractApprovals: ContractApproval[]
  /** Some couldn't be read: contracts may move more than stands here. */
  isIncomplete?: boolean
  /** Networks of which only those are told that were given on this device. */
  untoldNetworkIds?: string[]
  /** The node of one of them doesn't answer: what stands here was known before. */
  isOld?: boolean
}

const nothing: ServerReply<'fetchTokenApprovals'> = { contractApprovals: [] }

type Query = { accountId: string; networkId: string; accountAddress: string; accountXpub?: string }

const inactiveMs = getTimeDurationMs({ day: 90 })

const isNewer = (a: ContractApproval, b: ContractApproval) => b.latestApprovalTime - a.latestApprovalTime

/**
 * Under another address, the approval of another token would be taken back, and this one would stand. Without its
 * decimals, nobody can write how much of it may be moved.
 */
const pinTokens = (tokenMap: ApprovalMaps['tokenMap'] = {}): ApprovalMaps['tokenMap'] =>
  Object.fromEntries(
    Object.entries(tokenMap).flatMap(([key, token]) => {
      if (!Number.isInteger(token.info.decimals)) return []
      const [networkId = '', address = ''] = key.split('_')
      return [[key, { ...token, info: { ...token.info, networkId, address } }]]
    }),
  )

/** What isn't shown can't be taken back: a token that the server doesn't describe goes by its address. */
async function addMissingTokens({
  backgroundApi: { serviceToken },
  contractApprovals,
  tokenMap,
}: Pick<AccountApprovals, 'contractApprovals' | 'tokenMap'> & { backgroundApi: BackgroundApi }): Promise<
  ApprovalMaps['tokenMap']
> {
  const tokens = contractApprovals.flatMap(({ accountId, networkId, approvals }) =>
    approvals.map(({ tokenAddress: address }) => ({ accountId, networkId, address })),
  )
  const missing = new Map(
    tokens
      .map((token) => [`${token.networkId}_${token.address}`, token] as const)
      .filter(([key]) => !tokenMap[key]),
  )
  const added = await Promise.all(
    [...missing].map(async ([key, { accountId, networkId, address }]) => {
      // A node that is silent, or busy with this very token, must not hide the others.
      const known = await askInTime(() =>
        serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork: address }),
      )
      const unknown = { name: '', symbol: '', decimals: 0, logoURI: '', riskLevel: 0 }
      const { decimals = 0 } = known ?? {}
      const info = { ...unknown, ...known, decimals, isNative: false, networkId, address }
      return [key, { info, price: '0', price24h: 0 }] as const
    }),
  )
  return { ...tokenMap, ...Object.fromEntries(added) }
}

async function listAccounts({
  backgroundApi: { serviceAccount, serviceAllNetwork },
  accountAddress,
  ...query
}: ApprovalsQuery & { backgroundApi: BackgroundApi }): Promise<Query[]> {
  const { accountId, networkId } = query
  if (!networkHelpers.isAllNetwork({ networkId })) {
    const address = accountAddress || (await serviceAccount.getAccountAddressForApi({ accountId, networkId }))
    return [{ accountId, networkId, accountAddress: address }]
  }
  const { allNetworkAccounts } = await serviceAllNetwork.buildAllNetworkAccountsForApiParam({
    ...query,
    excludeIncompatibleWithWalletAccounts: true,
  })
  return allNetworkAccounts.flatMap((account) =>
    account.accountId && account.accountAddress && networkHelpers.isEvmNetwork(account)
      ? [{ ...account, accountId: account.accountId }]
      : [],
  )
}

/** Whom to ask: the wallet server, or the network's node about what was given on this device. */
async function listQueries(query: ApprovalsQuery & { backgroundApi: BackgroundApi }) {
  const accounts = await listAccounts(query)
  const { serviceNetwork } = query.backgroundApi
  const isOwn = await Promise.all(accounts.map((account) => serviceNetwork.isCustomNetwork(account)))
  const supported = getNetworksSupportBulkRevokeApproval()
  const isAllNetwork = networkHelpers.isAllNetwork(query)
  return {
    ownNodeQueries: accounts.filter((_, index) => isOwn[index]),
    queries: accounts.filter(
      ({ networkId }, index) => !isOwn[index] && (!isAllNetwork || supported[networkId]),
    ),
  }
}

/** What contracts may move of the account's tokens: the risky ones first, and each kind from the newest on. */
export async function fetchAccountApprovals({
  backgroundApi,
  signal,
  ...query
}: ApprovalsQuery & { backgroundApi: BackgroundApi; signal: AbortSignal }): Promise<AccountApprovals> {
  const { queries, ownNodeQueries } = await listQueries({ ...query, backgroundApi })
  const { accountId } = query
  const [reply, givenLists] = await Promise.all([
    queries.length > 0
      ? backgroundApi.callServer('fetchTokenApprovals', { queries }, { accountId, signal })
      : nothing,
    Promise.all(ownNodeQueries.map((account) => fetchGivenApprovals({ ...account, backgroundApi }))),
  ])
  const given = givenLists.flatMap(({ contractApprovals }) => contractApprovals)

  const now = Date.now()
  const risky: ContractApproval[] = []
  const others: ContractApproval[] = []
  let isIncomplete = reply.hasGaps === true
  for (const approval of [...reply.contractApprovals, ...given]) {
    const owner = [...queries, ...ownNodeQueries].find(({ networkId }) => networkId === approval.networkId)
    // Nobody could take back what belongs to no account.
    if (!owner) continue
    // Nor that of a token without an address.
    const approvals = approval.approvals.filter(({ tokenAddress }) => tokenAddress)
    isIncomplete ||= approvals.length < approval.approvals.length
    const owned = { ...approval, approvals, accountId: owner.accountId, owner: owner.accountAddress }
    if (approval.highestRiskLevel >= TX_RISKY_LEVEL_SPAM) risky.push({ ...owned, isRiskContract: true })
    else others.push({ ...owned, isInactiveApproval: now - approval.latestApprovalTime > inactiveMs })
  }
  const contractApprovals = [...risky.toSorted(isNewer), ...others.toSorted(isNewer)]
  const tokenMap = pinTokens(reply.tokenMap)
  return {
    contractApprovals,
    tokenMap: await addMissingTokens({ backgroundApi, contractApprovals, tokenMap }),
    contractMap: reply.contractMap ?? {},
    ...(isIncomplete && { isIncomplete }),
    ...(ownNodeQueries.length > 0 && {
      untoldNetworkIds: ownNodeQueries.map(({ networkId }) => networkId),
      isOld: givenLists.some(({ isOld }) => isOld),
    }),
  }
}
