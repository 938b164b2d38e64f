/*
 * Rejects unless the stored developer settings are enabled, so a caller must await it before going
 * on.
 */
import { devSettingsPersistAtom } from '@background/states/atoms'
import { KelvraLocalError } from '@shared/errors'

export async function checkDeveloperMode(): Promise<void> {
  const { enabled } = await devSettingsPersistAtom.get()
  if (!enabled) throw new KelvraLocalError('This needs developer mode')
}
