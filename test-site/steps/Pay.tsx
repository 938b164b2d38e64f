/*
 * Pays a chosen amount of test coins and tells how it went. `Pay` offers this on the test chain
 * only; on any other it shows a step that asks the wallet to switch. Both run inside Step, which
 * shows what they return as good and what they throw as bad.
 */
import { useState } from 'react'
import { parseEther, type ReplacementReturnType } from 'viem'
import { nameChain, testChainId } from '../connection/chains'
import type { Connection } from '../connection/useConnection'
import { Step } from '../Step'

/** Nobody has its key: what is paid here is gone. */
const till = '0x7e57517e7e57517e7e57517e7e57517e7e57517e'
/**
 * Kept as text, since `parseEther` reads decimal text: "0.5" becomes 500000000000000000n wei.
 */
const amounts = ['0.1', '0.5', '1']

type PayProps = { connection: Connection; onPaid: () => void }

function PayCoins({ connection, onPaid }: PayProps) {
  const [amount, setAmount] = useState(amounts[0])

  const pay = async (tell: (progress: string) => void) => {
    const { client, account } = connection
    // The client was made without a chain, so viem has to be told by `chain: null` not to compare
    // the wallet's chain with an expected one.
    const hash = await client.sendTransaction({ account, to: till, value: parseEther(amount), chain: null })
    tell('Sent. Waiting until it is in a block…')
    // Set when another transaction with the same nonce takes this one's place. The receipt is then
    // that of the other, whose status alone wouldn't tell of a cancelled payment.
    let replaced: ReplacementReturnType['reason'] | undefined
    const receipt = await client.waitForTransactionReceipt({
      hash,
      onReplaced: ({ reason }) => (replaced = reason),
    })
    // Comes before the checks, because a cancelled or reverted transaction costs a fee too and so
    // changes the balance.
    onPaid()
    if (replaced === 'cancelled') return 'You cancelled the payment. Nothing was paid.'
    if (receipt.status === 'reverted') throw new Error('The network rejected the payment')
    return `Thank you! ${amount} test coins arrived in block ${receipt.blockNumber}.`
  }
  return (
    <Step
      title="Pay"
      note="Test coins are worth nothing, and you won’t get them back."
      action={`Pay ${amount} test coins`}
      ask={pay}
    >
      <div className="choices" role="group" aria-label="Amount">
        {amounts.map((one) => (
          <button key={one} type="button" aria-pressed={one === amount} onClick={() => setAmount(one)}>
            {one}
          </button>
        ))}
      </div>
    </Step>
  )
}

function SwitchChain({ connection: { client, chainId } }: { connection: Connection }) {
  const change = async () => {
    // Sets no state here. The wallet's `chainChanged` reaches `useConnection`, and the new chain
    // id makes `Pay` show the payment instead.
    await client.switchChain({ id: testChainId })
    return `Your wallet is on ${nameChain(testChainId)}.`
  }
  return (
    <Step
      title="Pay"
      note={`Your wallet is on ${nameChain(chainId)}. This site takes test coins only.`}
      action={`Switch to ${nameChain(testChainId)}`}
      ask={change}
    />
  )
}

/** Never with coins that are worth something. */
export const Pay = ({ connection, onPaid }: PayProps) =>
  connection.chainId === testChainId ? (
    <PayCoins connection={connection} onPaid={onPaid} />
  ) : (
    <SwitchChain connection={connection} />
  )
