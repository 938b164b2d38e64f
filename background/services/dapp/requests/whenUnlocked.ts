import { appIsLockedAtom } from '@background/states/atoms'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Beneath the lock page, a request would only be found long after it was made. */
export async function whenUnlocked(): Promise<void> {
  const { UnlockApp } = EAppEventBusNames
  let unlock = () => {}
  const unlocked = new Promise<void>((resolve) => {
    unlock = resolve
  })
  appEventBus.on(UnlockApp, unlock)
  if (await appIsLockedAtom.get()) await unlocked
  appEventBus.off(UnlockApp, unlock)
}
