/*
 * Signs in by a code sent to an email address, with the device host answering in place of a real
 * provider. The session it returns is kept as JSON in the secure items, from which user and token
 * are read until sign-out removes it.
 */
import { simulatedLoginPaths } from '../ports/hostProtocol'
import type { LoginProvider, SimulatedEmail } from '../ports/loginProvider'
import type { Requests } from '../ports/requests'
import type { SecureItems } from '../ports/secureItems'

type Session = { accessToken: string; id: string; email: string }

const itemName = 'simulatedLogin'

/** The device host plays the provider. */
export const createSimulatedLoginProvider = ({
  requests,
  secureItems,
}: {
  requests: Requests
  secureItems: SecureItems
}): LoginProvider => {
  const ask = async <Reply>({ path, body }: { path: string; body: object }): Promise<Reply> => {
    const reply = await requests.send({ url: path, method: 'POST', body: JSON.stringify(body) })
    const text = new TextDecoder().decode(reply.body)
    // Checked before parsing, since the text of a failed reply becomes the error's message and
    // need not be JSON.
    if (reply.status !== 200) throw new Error(text)
    return JSON.parse(text)
  }
  const getSession = async (): Promise<Session | undefined> => {
    const text = await secureItems.get(itemName)
    return text ? JSON.parse(text) : undefined
  }

  return {
    sendCode: async ({ email }) => ({
      simulatedEmail: await ask<SimulatedEmail>({ path: simulatedLoginPaths.sendCode, body: { email } }),
    }),
    signIn: async ({ email, code }) => {
      const session = await ask<Session | null>({ path: simulatedLoginPaths.signIn, body: { email, code } })
      // A reply of null with status 200 means no session: the caller gets false and what was
      // stored stays. Any other status has already thrown in ask.
      if (!session) return false
      await secureItems.set({ name: itemName, value: JSON.stringify(session) })
      return true
    },
    getUser: async () => {
      const session = await getSession()
      // Leaves the token out, which has its own getter.
      return session && { id: session.id, email: session.email }
    },
    getAccessToken: async () => (await getSession())?.accessToken,
    signOut: () => secureItems.remove(itemName),
  }
}
