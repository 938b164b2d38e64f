/*
 * Signs in to a drive played by the device host and keeps the token and user together as JSON in
 * the secure items. Only signing in sends a request; the user and the token are later read from
 * the stored session.
 */
import type { CloudDrive, CloudDriveUser } from '../ports/cloudDrive'
import { simulatedDriveAccounts, simulatedDriveSignInPath } from '../ports/hostProtocol'
import type { Requests } from '../ports/requests'
import type { SecureItems } from '../ports/secureItems'

type Session = { accessToken: string; user: CloudDriveUser }

const itemName = 'simulatedCloudDrive'

/** The device host plays the drive. */
export const createSimulatedCloudDrive = ({
  requests,
  secureItems,
}: {
  requests: Requests
  secureItems: SecureItems
}): CloudDrive => {
  const getSession = async (): Promise<Session | undefined> => {
    const text = await secureItems.get(itemName)
    return text ? JSON.parse(text) : undefined
  }
  const signOut = () => secureItems.remove(itemName)

  return {
    isSupported: async () => true,
    getUser: async () => (await getSession())?.user,
    signIn: async ({ chooseTestAccount }) => {
      const user = await chooseTestAccount(simulatedDriveAccounts)
      // Without a choice nothing is sent or stored. A refusal by the host throws instead, with the
      // reply's text as its message.
      if (!user) return false
      const body = JSON.stringify({ id: user.id })
      const reply = await requests.send({ url: simulatedDriveSignInPath, method: 'POST', body })
      const text = new TextDecoder().decode(reply.body)
      if (reply.status !== 200) throw new Error(text)
      const session: Session = { accessToken: JSON.parse(text).accessToken, user }
      await secureItems.set({ name: itemName, value: JSON.stringify(session) })
      return true
    },
    signOut,
    getAccessToken: async ({ refused } = {}) => {
      const accessToken = (await getSession())?.accessToken
      // The session is dropped only if the refused token is still the stored one. With "B" stored
      // and "A" refused, "B" is given back and the session stays.
      if (!accessToken || accessToken !== refused) return accessToken
      await signOut()
      return undefined
    },
  }
}
