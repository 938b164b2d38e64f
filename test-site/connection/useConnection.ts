/*
 * Keeps the site's one connection in step with the wallet. It begins silently, if an announced
 * wallet already shares an account, or through `connect`, where the wallet may ask its owner. From
 * then on the provider's events change account and chain, and with them what the cards show.
 */
import { useEffect, useState } from 'react'
import { createWalletClient, custom, getAddress, publicActions, type Address } from 'viem'
import { nameChain } from './chains'
import { shorten } from './shorten'
import { useWallets, type Wallet } from './useWallets'

/**
 * Requests go through the wallet's own provider. The public actions add reading, such as balances
 * and receipts, to signing and sending.
 */
const createClient = ({ provider }: Wallet) =>
  createWalletClient({ transport: custom(provider), pollingInterval: 1000 }).extend(publicActions)

/** What the site needs to ask the connected account for something. */
export type Connection = {
  wallet: Wallet
  client: ReturnType<typeof createClient>
  account: Address
  chainId: number
}

/** Without an account the wallet has taken the connection back. */
type Shared = Omit<Connection, 'account'> & { account?: Address }

const readShared = async (wallet: Wallet, read: 'getAddresses' | 'requestAddresses'): Promise<Shared> => {
  const client = createClient(wallet)
  // The first account counts. An empty list leaves it undefined, which `Shared` allows.
  const [account] = await client[read]()
  return { wallet, client, account, chainId: await client.getChainId() }
}

/** Lasts as long as the wallet shares an account, which it may change or take back at any time. */
export function useConnection() {
  const wallets = useWallets()
  const [shared, setShared] = useState<Shared>()
  const [news, setNews] = useState('')
  const wallet = shared?.wallet

  // Since an earlier visit a wallet may know this site.
  useEffect(() => {
    if (wallet) return
    // All are asked at once, and the first to share an account stays: a later answer finds
    // `before` already set and is dropped.
    for (const one of wallets) {
      readShared(one, 'getAddresses').then(
        (found) => setShared((before) => before ?? (found.account && found)),
        () => undefined,
      )
    }
  }, [wallets, wallet])

  useEffect(() => {
    if (!wallet) return undefined
    const { provider } = wallet
    const followAccounts = ([first]: Address[]) => {
      // An empty list clears the account but keeps the wallet. It is still listened to, so it can
      // share an account again without a new connection.
      const account = first && getAddress(first)
      setShared((before) => before && { ...before, account })
      setNews(
        account
          ? `Your wallet now shares ${shorten(account)}.`
          : 'Your wallet has disconnected from this site.',
      )
    }
    const followChain = (id: string) => {
      // The id comes as hex text: "0x7a69" gives 31337.
      const chainId = Number(id)
      setShared((before) => before && { ...before, chainId })
      setNews(`Your wallet is now on ${nameChain(chainId)}.`)
    }
    provider.on('accountsChanged', followAccounts)
    provider.on('chainChanged', followChain)
    return () => {
      provider.removeListener('accountsChanged', followAccounts)
      provider.removeListener('chainChanged', followChain)
    }
  }, [wallet])

  const connect = async (next: Wallet) => {
    // If the wallet declines, this throws before anything is set, and ConnectCard puts the failure
    // into words.
    const found = await readShared(next, 'requestAddresses')
    setShared(found)
    setNews('')
  }
  const connection: Connection | undefined =
    shared?.account === undefined ? undefined : { ...shared, account: shared.account }
  return { wallets, connection, news, connect }
}
