/*
 * Shows the account and network that the wallet shares and, on the test chain only, the balance.
 * That is read through the connection's client, so by the wallet itself, and once more whenever
 * client, account, chain or `payments` changes.
 */
import { useEffect, useState } from 'react'
import { formatEther } from 'viem'
import { nameChain, testChainId } from './chains'
import { describeFailure } from './describeFailure'
import { shorten } from './shorten'
import type { Connection } from './useConnection'

type AccountCardProps = {
  connection: Connection
  news: string
  /** Changes whenever the balance may have. */
  payments: number
}

/**
 * Rounds to four decimals at most: 1.23456 becomes 1.2346, and 2 stays 2.
 */
const coins = new Intl.NumberFormat('en', { maximumFractionDigits: 4 })

function useTestCoins({ client, account, chainId }: Connection, payments: number): string {
  const [balance, setBalance] = useState('')
  useEffect(() => {
    // Each run of the effect has its own flag, which its cleanup clears. A late answer for the
    // former account or chain therefore can't replace the newer one.
    let isCurrent = true
    const show = (text: string) => {
      if (isCurrent) setBalance(text)
    }
    // Empty until the answer comes, which the card draws as "…", so that one account's balance
    // doesn't stand beside another's address.
    show('')
    if (chainId === testChainId) {
      // The value is a bigint in wei. It becomes whole coins before it becomes a number:
      // 1500000000000000000n gives "1.5".
      client.getBalance({ address: account }).then(
        (value) => show(`${coins.format(Number(formatEther(value)))} test coins`),
        () => show('Not available'),
      )
    }
    return () => {
      isCurrent = false
    }
  }, [client, account, chainId, payments])
  return balance
}

/** What the wallet shares with this site now. */
export function AccountCard({ connection, news, payments }: AccountCardProps) {
  const { wallet, client, account, chainId } = connection
  const balance = useTestCoins(connection, payments)
  const [failure, setFailure] = useState('')

  // Success changes nothing here. The card goes away when `useConnection` hears from the wallet
  // that it shares no account any more.
  const disconnect = () =>
    client
      .request({ method: 'wallet_revokePermissions', params: [{ eth_accounts: {} }] })
      .catch((error: unknown) => setFailure(describeFailure(error)))

  return (
    <section className="card account" aria-labelledby="account">
      <header>
        <img src={wallet.info.icon} alt="" />
        <h2 id="account">{wallet.info.name} is connected</h2>
      </header>
      <dl className="fields">
        <div>
          <dt>Account</dt>
          <dd title={account}>{shorten(account)}</dd>
        </div>
        <div>
          <dt>Network</dt>
          <dd>{nameChain(chainId)}</dd>
        </div>
        {chainId === testChainId && (
          <div>
            <dt>Balance</dt>
            <dd>{balance || '…'}</dd>
          </div>
        )}
      </dl>
      <p role="status" className={failure ? 'answer bad' : 'answer news'}>
        {failure || news}
      </p>
      <button type="button" className="quiet" onClick={() => void disconnect()}>
        Disconnect
      </button>
    </section>
  )
}
