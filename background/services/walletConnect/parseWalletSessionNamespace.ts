/*
 * Sorts the accounts of a session by this wallet's networks. Each CAIP-10 text is split into chain
 * and address, and the chain is looked up in the table. What is found goes into two collections
 * that fill side by side: full entries by network, and address sets that are joined to texts at
 * the end.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { SessionTypes } from '@walletconnect/types'
import type { WalletConnectChainInfo } from './chains'
import { parseWalletConnectFullAddress } from './sessions'

type PeerAccount = WalletConnectChainInfo & { address: string; wcAddress: string }

export type ParsedSession = {
  /** By network, each address once. */
  accountsMap: Record<string, PeerAccount[]>
  /** By network, and for all EVM networks together: addresses, joined by commas. */
  addressMap: Record<string, string>
  networkIds: string[]
}

/** The accounts that a wallet elsewhere shares, on the networks that this one knows. */
export function parseWalletSessionNamespace({
  namespaces,
  table,
}: {
  namespaces: SessionTypes.Namespaces
  table: readonly WalletConnectChainInfo[]
}): ParsedSession {
  const accountsMap: ParsedSession['accountsMap'] = {}
  const addresses: Record<string, Set<string>> = {}
  for (const wcAddress of Object.values(namespaces).flatMap(({ accounts }) => accounts)) {
    const { address, wcChain } = parseWalletConnectFullAddress({ wcAddress })
    const chain = table.find((entry) => entry.wcChain === wcChain)
    // An account on a chain that the table lacks is dropped without an error.
    if (!chain) continue
    const { networkId } = chain
    const { networkIdOrImpl } = accountHelpers.getWalletConnectMergedNetwork({ networkId })
    const accounts = (accountsMap[networkId] ??= [])
    // Made before the address is looked at, so an empty address still leaves this key, with an
    // empty text.
    addresses[networkIdOrImpl] ??= new Set()
    if (accounts.some((account) => account.address === address)) continue
    accounts.push({ ...chain, address, wcAddress })
    // Where both keys are the same, the set keeps the address once.
    if (address) for (const key of [networkId, networkIdOrImpl]) (addresses[key] ??= new Set()).add(address)
  }
  return {
    accountsMap,
    addressMap: Object.fromEntries(
      Object.entries(addresses).map(([key, list]) => [key, [...list].join(',')]),
    ),
    networkIds: Object.keys(accountsMap),
  }
}
