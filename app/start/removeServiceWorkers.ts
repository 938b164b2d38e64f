/**
 * The app has none. One that another program left at this address would read and change all that the page loads, so
 * nothing begins before it is gone and the page was loaded without it.
 */
export async function removeServiceWorkers(): Promise<void> {
  const registrations = await navigator.serviceWorker?.getRegistrations()
  if (!registrations?.length) return
  await Promise.all(registrations.map((registration) => registration.unregister()))
  window.location.reload()
  await new Promise(() => undefined)
}
