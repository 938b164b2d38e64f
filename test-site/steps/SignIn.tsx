/*
 * Has the wallet sign a sign-in text that names the account, the chain and this site, then checks
 * the signature against the account. All of it happens in the page, and no session is kept: the
 * welcome is the whole result.
 */
import { verifyMessage } from 'viem'
import { createSiweMessage, generateSiweNonce } from 'viem/siwe'
import { shorten } from '../connection/shorten'
import type { Connection } from '../connection/useConnection'
import { Step } from '../Step'

/** The text that sites ask for in place of a password (EIP-4361). */
const writeText = ({ account, chainId }: Connection): string =>
  createSiweMessage({
    address: account,
    chainId,
    domain: location.host,
    uri: location.origin,
    nonce: generateSiweNonce().slice(0, 16),
    version: '1',
    statement: 'Sign in to the test site.',
  })

export function SignIn({ connection }: { connection: Connection }) {
  const signIn = async () => {
    const { client, account } = connection
    // Written once for both signing and checking, since a second call would draw another nonce and
    // the signature wouldn't match.
    const message = writeText(connection)
    const signature = await client.signMessage({ account, message })
    // Recovers the signer from the signature without asking a chain.
    if (!(await verifyMessage({ address: account, message, signature }))) {
      throw new Error('The signature is not by this account')
    }
    return `Welcome, ${shorten(account)}. You are signed in.`
  }
  return (
    <Step
      title="Sign in"
      note="Shows this site that the account is yours, without a password."
      action="Sign in"
      ask={signIn}
    />
  )
}
