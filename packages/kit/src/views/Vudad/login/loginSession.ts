/*
 * A small store around the login provider, in the shape that useSyncExternalStore wants. The first
 * subscription loads the user, and signing in or out loads it again before the caller hears back.
 */
import { platform } from '@platform/index'
import type { LoginProvider } from '@platform/ports/loginProvider'

/**
 * Without a privyUser, isReady tells "not known yet" (false) from "nobody is signed in" (true).
 */
type Session = { isReady: boolean; privyUser?: Awaited<ReturnType<LoginProvider['getUser']>> }

const createLoginSession = (provider: LoginProvider) => {
  let session: Session = { isReady: false }
  const listeners = new Set<() => void>()
  const refresh = async (): Promise<void> => {
    // A new object for each refresh, as useSyncExternalStore compares by identity; in between,
    // `get` has to return the same one.
    session = { isReady: true, privyUser: await provider.getUser() }
    for (const tell of listeners) tell()
  }

  return {
    get: () => session,
    subscribe: (listener: () => void) => {
      listeners.add(listener)
      if (!session.isReady) void refresh()
      return () => void listeners.delete(listener)
    },
    sendCode: provider.sendCode,
    getAccessToken: provider.getAccessToken,
    signIn: async (args: Parameters<LoginProvider['signIn']>[0]): Promise<boolean> => {
      const isRight = await provider.signIn(args)
      // Runs after a wrong code, too; only an error from the provider skips it.
      await refresh()
      return isRight
    },
    signOut: async (): Promise<void> => {
      await provider.signOut()
      await refresh()
    },
  }
}

/** Who is signed in at the outside login provider. */
export const loginSession = createLoginSession(platform.loginProvider)
