/*
 * Offers a button for each announced wallet, and below them the link for one elsewhere. Success
 * isn't told here, because the site then shows the account in place of this card. Waiting and
 * failure share one line, which otherwise holds the last news.
 */
import { useRef, useState } from 'react'
import { ConnectionLink } from '../walletConnect/ConnectionLink'
import { describeFailure } from './describeFailure'
import type { Wallet } from './useWallets'

type ConnectCardProps = {
  wallets: readonly Wallet[]
  connect: (wallet: Wallet) => Promise<void>
  /** What was heard of the wallet last. */
  news: string
}

/** The ways to connect, one under the other. */
export function ConnectCard({ wallets, connect, news }: ConnectCardProps) {
  const [answer, setAnswer] = useState('')
  // Only the button of the wallet asked last is disabled; the others can still be pressed.
  const [asked, setAsked] = useState<Wallet>()
  // A ref, because `ask` compares it after waiting, when the state seen by its own render may be
  // out of date.
  const last = useRef<Wallet>(undefined)

  const ask = async (wallet: Wallet) => {
    last.current = wallet
    setAsked(wallet)
    setAnswer('Waiting for your wallet…')
    // Both outcomes become text, empty for success, so a refusal isn't thrown. If A is asked and
    // then B, A's late refusal is dropped and B's waiting stays on show.
    const failure = await connect(wallet).then(() => '', describeFailure)
    // Whoever waits in vain for one may have asked another.
    if (last.current !== wallet) return
    setAnswer(failure)
    setAsked(undefined)
  }
  return (
    <section className="card" aria-labelledby="connect">
      <h2 id="connect">Connect your wallet</h2>
      <p className="note">
        This site then sees your address, and can ask you for more. You decide each time.
      </p>
      {wallets.map((wallet) => (
        <button
          key={wallet.info.uuid}
          type="button"
          className="main wallet"
          disabled={asked === wallet}
          onClick={() => void ask(wallet)}
        >
          <img src={wallet.info.icon} alt="" />
          Connect {wallet.info.name}
        </button>
      ))}
      <ConnectionLink />
      <p role="status" className={`answer ${asked ? 'waiting' : answer && 'bad'}`}>
        {answer || news}
      </p>
    </section>
  )
}
