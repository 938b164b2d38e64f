/*
 * Has the wallet sign a fixed order as typed data (EIP-712) and checks the signature against the
 * account. The same `order` is drawn as fields, so the visitor can compare it with what the wallet
 * shows.
 */
import { verifyTypedData } from 'viem'
import type { Connection } from '../connection/useConnection'
import { Step } from '../Step'

const order = { item: 'Coffee', cups: 2, table: 'By the window' }

/**
 * Names and types must fit `order`: `cups` may go from 0 to 255.
 */
const types = {
  Order: [
    { name: 'item', type: 'string' },
    { name: 'cups', type: 'uint8' },
    { name: 'table', type: 'string' },
  ],
} as const

export function SignOrder({ connection }: { connection: Connection }) {
  const sign = async () => {
    const { client, account, chainId } = connection
    // Ties the signature to the chain the wallet is on, so the same order gives another signature
    // on another chain.
    const domain = { name: 'Test site', version: '1', chainId }
    const data = { domain, types, primaryType: 'Order', message: order } as const
    const signature = await client.signTypedData({ account, ...data })
    if (!(await verifyTypedData({ address: account, ...data, signature }))) {
      throw new Error('The signature is not by this account')
    }
    return 'Your order is signed.'
  }
  return (
    <Step
      title="Sign an order"
      note="Typed data, as shops and exchanges use it. Nothing is charged."
      action="Sign order"
      ask={sign}
    >
      <dl className="fields">
        {Object.entries(order).map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{String(value)}</dd>
          </div>
        ))}
      </dl>
    </Step>
  )
}
