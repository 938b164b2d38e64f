/*
 * Keeps a running session in step with the accounts chosen in the wallet. The namespaces are
 * rewritten first, without touching the ones passed in; the site is then told, from namespaces
 * given to it, which chain and address to use. Both steps rely on accounts being texts of chain
 * and address.
 */
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import type { SessionTypes } from '@walletconnect/types'
import type { ConnectionAccountInfo } from '../../dbs/simple/dappConnectionSlots'
import { findFamily } from './chains'
import type { WalletConnectChainInfo } from './chains'

const findAccount = (accounts: ConnectionAccountInfo[], namespace: string) =>
  accounts.find(({ networkImpl }) => networkImpl === findFamily(namespace)?.impl)

/** With the accounts that the user has chosen now, and the networks that they are on. */
export function moveNamespaces({
  namespaces,
  accounts,
  table,
}: {
  namespaces: SessionTypes.Namespaces
  accounts: ConnectionAccountInfo[]
  table: readonly WalletConnectChainInfo[]
}): SessionTypes.Namespaces {
  const move = ([key, namespace]: [string, SessionTypes.Namespace]) => {
    const account = findAccount(accounts, key)
    // A namespace without a chosen account stays as it was.
    if (!account) return [key, namespace] as const
    const current = table.find(({ networkId }) => networkId === account.networkId)?.wcChain
    // Chains are added but not removed: with eip155:1 in the session and the account on eip155:10,
    // both stay and both get the new address. A key that is itself a chain takes no other.
    const chains = [
      ...new Set([...(namespace.chains ?? []), ...(current && !key.includes(':') ? [current] : [])]),
    ]
    return [
      key,
      { ...namespace, chains, accounts: chains.map((chain) => `${chain}:${account.address}`) },
    ] as const
  }
  return Object.fromEntries(Object.entries(namespaces).map(move))
}

/** A CAIP-10 text. */
export function parseWalletConnectFullAddress({ wcAddress }: { wcAddress: string }): {
  address: string
  wcChain: string
} {
  // "eip155:1:0xab" gives the chain "eip155:1" and the address "0xab"; absent parts become empty.
  const [namespace = '', chainId = '', address = ''] = wcAddress.split(':')
  return { address, wcChain: `${namespace}:${chainId}` }
}

/** Sites take an account for changed once their session has it. */
export async function tellAccountsLater({
  namespaces,
  tell,
}: {
  namespaces: SessionTypes.Namespaces
  tell: (change: { chainId: string; address: string }) => Promise<void>
}): Promise<void> {
  await setTimeoutPromised(() => undefined, 500)
  const changes = Object.values(namespaces).flatMap(
    ({ chains: [chainId] = [], accounts: [wcAddress = ''] }) => {
      // One change for a namespace, from its first chain and first account.
      const { address } = parseWalletConnectFullAddress({ wcAddress })
      return chainId && address ? [{ chainId, address }] : []
    },
  )
  await Promise.all(
    changes.map((change) => runAndLogFailure('A site could not be told its account', () => tell(change))),
  )
}
