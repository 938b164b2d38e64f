import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { readMoment } from '@shared/helpers/readMoment'
import { AppStateSignal } from './AppStateSignal'

/** Puts off the time at which the app locks, unless it has passed: after a sleep, anybody may be the first to press. */
export async function noteActivity(): Promise<void> {
  const { servicePassword, serviceSetting } = backgroundApiProxy
  const now = readMoment()
  await servicePassword.lockIfLeftOpen({ leastMinutes: AppStateSignal.instance.leastMinutes() })
  await serviceSetting.refreshLastActivity(now)
}
