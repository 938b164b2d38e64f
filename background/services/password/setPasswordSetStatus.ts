import type { EPasswordMode } from '@shared/enums/password'
import { passwordPersistAtom } from '@background/states/atoms'

/** What the screens know of the password. */
export async function setPasswordSetStatus({
  isSet,
  passwordMode,
}: {
  isSet: boolean
  /** Stays when left out. */
  passwordMode?: EPasswordMode
}): Promise<void> {
  await passwordPersistAtom.set((state) => {
    const mode = passwordMode ?? state.passwordMode
    return state.isPasswordSet === isSet && state.passwordMode === mode
      ? state
      : { ...state, isPasswordSet: isSet, passwordMode: mode }
  })
}
