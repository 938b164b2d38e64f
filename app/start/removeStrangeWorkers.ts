import { platform } from '@platform/index'
import { notificationScope, notificationWorkerPath } from '@platform/ports/hostProtocol'

const isOwn = async (registration: ServiceWorkerRegistration): Promise<boolean> => {
  const { active, scope, updateViaCache } = registration
  if (scope !== location.origin + notificationScope || updateViaCache !== 'none') return false
  if (active?.scriptURL !== location.origin + notificationWorkerPath) return false
  // Its name proves nothing. When the host's script is another one, that one takes its place.
  await registration.update()
  return !registration.installing && !registration.waiting && registration.active === active
}

/**
 * The app has one, for notifications. One that another program left at this address would read and change all that the
 * page loads, so nothing begins before it is gone and the page was loaded without it.
 */
export async function removeStrangeWorkers(): Promise<void> {
  const registrations = (await navigator.serviceWorker?.getRegistrations()) ?? []
  const areOwn = await Promise.all(registrations.map((found) => isOwn(found).catch(() => false)))
  const strange = registrations.filter((_, index) => !areOwn[index])
  if (strange.length === 0) return
  await Promise.all(strange.map((registration) => registration.unregister()))
  // The code in a printed address is good once: what it buys has to be stored first.
  await platform.requests.isLetIn()
  window.location.reload()
  await new Promise(() => undefined)
}
