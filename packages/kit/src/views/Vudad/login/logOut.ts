import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loginSession } from './loginSession'

let leaving: Promise<void> | undefined

const leave = async (): Promise<void> => {
  try {
    await backgroundApiProxy.serviceVudad.apiLogout()
  } finally {
    await loginSession.signOut()
  }
}

/** Ends the login at our server and at the provider. Fails when our server couldn't be told. */
export const logOut = (): Promise<void> =>
  (leaving ??= leave().finally(() => {
    leaving = undefined
  }))

/** For a login: a logout that began before it would end it, too. */
export const waitForLogout = async (): Promise<void> => {
  await leaving?.catch(() => undefined)
}
