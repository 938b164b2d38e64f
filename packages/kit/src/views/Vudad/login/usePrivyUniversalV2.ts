/*
 * Gives components the shared loginSession: they render again when it changes, and get its state
 * together with the calls that alter it. The returned object stays the same until isReady or
 * privyUser changes, so it can serve as a dependency.
 */
import { useMemo, useSyncExternalStore } from 'react'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { loginSession } from './loginSession'

type LoginWithEmailOptions = { onComplete?: () => unknown; onError?: (error: unknown) => unknown }

function useLoginWithEmail({ onComplete, onError }: LoginWithEmailOptions = {}) {
  return {
    sendCode: loginSession.sendCode,
    loginWithCode: async (args: { email: string; code: string }): Promise<void> => {
      try {
        const isRight = await loginSession.signIn(args)
        // signIn reports a wrong code as false. Thrown inside the `try`, it reaches onError just
        // as a failed connection does.
        if (!isRight) throw new KelvraError({ message: 'Wrong code', key: ETranslations.vudad_code_wrong })
      } catch (error) {
        onError?.(error)
        throw error
      }
      // Stands outside the `try`, so an error thrown by onComplete isn't passed to onError as a
      // failed login.
      onComplete?.()
    },
  }
}

/** The outside login provider, at which members sign in by a code from an e-mail. */
export function usePrivyUniversalV2() {
  const { isReady, privyUser } = useSyncExternalStore(loginSession.subscribe, loginSession.get)
  return useMemo(
    () => ({
      useLoginWithEmail,
      logout: loginSession.signOut,
      getAccessToken: loginSession.getAccessToken,
      isReady,
      authenticated: privyUser !== undefined,
      privyUser,
    }),
    [isReady, privyUser],
  )
}
