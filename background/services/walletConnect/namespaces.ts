import { EVM_SAFE_RPC_METHODS } from '@shared/endpoints/EVM_SAFE_RPC_METHODS'
import { WalletConnectAccountSelectorNumStartAt } from '@shared/constants/walletConnect'
import { KelvraLocalError } from '@shared/errors'
import type { ProposalTypes, SessionTypes } from '@walletconnect/types'
import type { ConnectionAccountInfo } from '../../dbs/simple/dappConnectionSlots'
import { findFamily } from './chains'
import type { WalletConnectChainInfo } from './chains'

/** What a site proposes, as far as chains go. */
export type SessionProposal = Pick<ProposalTypes.Struct, 'requiredNamespaces' | 'optionalNamespaces'>

/** One account for each of a session's chain families. */
export type SessionSlot = { impl: string; accountSelectorNum: number; networkIds: string[] }

type Namespaces = Record<string, { chains?: string[]; methods?: string[]; events?: string[] }>
type ChainTable = readonly WalletConnectChainInfo[]

/** Far more than sites need. Each is compared with all: a hundred thousand would hold the wallet up for minutes. */
const mostRequired = 1000

const unique = <Item>(items: readonly Item[]) => [...new Set(items)]

/** A key may be a chain itself. */
const listChains = ([key, { chains = [] }]: [string, Namespaces[string]]) =>
  key.includes(':') ? [key] : chains

export function getNotSupportedChains(namespaces: Namespaces, table: ChainTable): string[] {
  const chains = Object.entries(namespaces).flatMap(listChains)
  const known = new Set(table.map(({ wcChain }) => wcChain))
  return [
    ...chains.filter((chain) => !chain.includes(':')),
    ...unique(chains).filter((chain) => chain.includes(':') && !known.has(chain)),
  ]
}

export function getAvailableNetworkIds(
  { requiredNamespaces, optionalNamespaces }: SessionProposal,
  namespace: string,
  table: ChainTable,
): string[] {
  const chains = [requiredNamespaces, optionalNamespaces].flatMap((namespaces) =>
    Object.entries(namespaces ?? {})
      .filter(([key]) => key.split(':')[0] === namespace)
      .flatMap(listChains),
  )
  return unique(chains.flatMap((chain) => table.find(({ wcChain }) => wcChain === chain)?.networkId ?? []))
}

/** Today's sites offer everything as optional. Others mean by it more of what they require. */
function listWanted({ requiredNamespaces, optionalNamespaces }: SessionProposal) {
  const required = Object.entries(requiredNamespaces ?? {})
  const families = new Set(required.map(([key]) => key.split(':')[0]))
  const optional = Object.entries(optionalNamespaces ?? {}).filter(
    ([key]) => families.size === 0 || families.has(key.split(':')[0]),
  )
  return { required, optional }
}

/** Empty where the wallet has nothing that the site works with. */
export function getSessionApprovalAccountInfo(proposal: SessionProposal, table: ChainTable): SessionSlot[] {
  const { required, optional } = listWanted(proposal)
  const lists = required.flatMap(([, { chains, methods, events }]) => [chains, methods, events])
  if (lists.some((list = []) => list.length > mostRequired))
    throw new KelvraLocalError('Too much is required')
  const namespaces = unique([...required, ...optional].map(([key]) => key.split(':')[0]))
  const slots = namespaces.flatMap((namespace) => {
    const family = findFamily(namespace)
    // A site may name thousands of families, and each look goes through all of them.
    const networkIds = family ? getAvailableNetworkIds(proposal, namespace, table) : []
    if (family && networkIds.length > 0) return [{ impl: family.impl, networkIds }]
    if (required.some(([key]) => key.split(':')[0] === namespace)) {
      throw new KelvraLocalError('Namespace not supported')
    }
    return []
  })
  return slots.map((slot, index) => ({
    ...slot,
    accountSelectorNum: WalletConnectAccountSelectorNumStartAt + index,
  }))
}

/** What a session has of a site's proposal. Its client refuses one that has more, or an empty namespace. */
export function buildWalletConnectNamespace(
  { proposal, accountsInfo }: { proposal: SessionProposal; accountsInfo: ConnectionAccountInfo[] },
  table: ChainTable,
): SessionTypes.Namespaces {
  const { required, optional } = listWanted(proposal)
  const lacking = new Set(getNotSupportedChains(Object.fromEntries(optional), table))
  const result: SessionTypes.Namespaces = {}
  const add = (
    [key, wanted]: [string, Namespaces[string]],
    chains: string[],
    must: Pick<Namespaces[string], 'methods' | 'events'> = {},
  ) => {
    const family = findFamily(key)
    if (!family || chains.length === 0) return
    const { impl, methods, events } = family
    const address = accountsInfo.find(({ networkImpl }) => networkImpl === impl)?.address ?? ''
    const before = result[key]
    const merged = unique([...(before?.chains ?? []), ...chains])
    // Reads go to the wallet only where the site wants that: its own node is faster.
    const reads = (wanted.methods ?? []).filter((method) => EVM_SAFE_RPC_METHODS.includes(method))
    result[key] = {
      chains: merged,
      methods: unique([...(before?.methods ?? methods), ...reads, ...(must.methods ?? [])]),
      events: unique([...(before?.events ?? events), ...(must.events ?? [])]),
      accounts: merged.map((chain) => `${chain}:${address}`),
    }
  }
  // Many sites require more than they use, and would get no session without it. What the wallet can't do is refused once
  // it is asked for.
  for (const entry of required) add(entry, listChains(entry), entry[1])
  for (const entry of optional) {
    add(
      entry,
      listChains(entry).filter((chain) => !lacking.has(chain)),
    )
  }
  return result
}
