/*
 * Has the wallet sign whatever text the visitor leaves in the field, and checks the signature
 * against the account.
 */
import { useState } from 'react'
import { verifyMessage } from 'viem'
import type { Connection } from '../connection/useConnection'
import { Step } from '../Step'

export function SignText({ connection }: { connection: Connection }) {
  const [text, setText] = useState('Good day from the test site')

  const sign = async () => {
    const { client, account } = connection
    // `text` is that of the render in which the button was pressed. Typing while the wallet waits
    // changes neither the check nor the sentence returned.
    const signature = await client.signMessage({ account, message: text })
    if (!(await verifyMessage({ address: account, message: text, signature }))) {
      throw new Error('The signature is not by this account')
    }
    return `Signed: “${text}”`
  }
  return (
    <Step
      title="Sign a message"
      note="Your signature under a few words. It moves no coins."
      action="Sign message"
      ask={sign}
    >
      <label className="field">
        <span>Message</span>
        <textarea rows={2} value={text} onChange={({ target }) => setText(target.value)} />
      </label>
    </Step>
  )
}
