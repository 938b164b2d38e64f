import { appIsLockedAtom } from '@background/states/atoms'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** For what has to be asked of the user: nobody finds it beneath the lock page. */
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
