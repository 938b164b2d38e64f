/*
 * Shows either the ways to connect or, once there is a connection, the account and the four things
 * to try with it. `useConnection` holds that state and follows the wallet, so when the wallet
 * takes its account back, the steps go away together with their answers.
 */
import { useState } from 'react'
import { AccountCard } from './connection/AccountCard'
import { ConnectCard } from './connection/ConnectCard'
import { useConnection } from './connection/useConnection'
import { Pay } from './steps/Pay'
import { SignIn } from './steps/SignIn'
import { SignOrder } from './steps/SignOrder'
import { SignText } from './steps/SignText'

/** For trying out what a wallet does with a site: whatever it answers is told in plain words. */
export function Site() {
  const { wallets, connection, news, connect } = useConnection()
  // Only its change matters: it makes AccountCard read the balance again. It also grows for a
  // payment that was cancelled or reverted, since Pay reports as soon as there is a receipt.
  const [payments, setPayments] = useState(0)
  return (
    <>
      <header className="top">
        <p className="brand">
          <img src="/favicon.ico" alt="" />
          Test site
        </p>
        <h1>Try your wallet here</h1>
        <p>Connect, sign and pay as on any site. The coins are for testing and worth nothing.</p>
      </header>
      <main>
        {connection ? (
          <>
            <AccountCard connection={connection} news={news} payments={payments} />
            <SignIn connection={connection} />
            <SignText connection={connection} />
            <SignOrder connection={connection} />
            <Pay connection={connection} onPaid={() => setPayments((before) => before + 1)} />
          </>
        ) : (
          <ConnectCard wallets={wallets} connect={connect} news={news} />
        )}
      </main>
    </>
  )
}
