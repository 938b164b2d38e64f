import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  initialPasswordState,
  initialSettings,
  passwordPersistAtom,
  settingsPersistAtom,
  settingsValuePersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'

/** Developer mode stays on, and so do the installation's own keys: without them, secure items couldn't be read. */
export async function clearSettings({ servicePassword }: BackgroundApi): Promise<void> {
  await settingsPersistAtom.set(({ instanceId, sensitiveEncodeKey }) => ({
    ...initialSettings,
    instanceId,
    sensitiveEncodeKey,
  }))
  await settingsValuePersistAtom.set(JOTAI_RESET)
  const { appLockDuration, enablePasswordErrorProtection } = initialPasswordState
  await passwordPersistAtom.set((state) => ({ ...state, appLockDuration, enablePasswordErrorProtection }))
  await servicePassword.deleteBiologyAuthPassword()
}
