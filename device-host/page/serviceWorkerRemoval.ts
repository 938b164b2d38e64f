/**
 * The app has no service worker. Who answered at this address while the host was away may have left one, which would
 * go on reading and changing the page. The browser asks for its script again at each visit, and gets this one: it
 * takes the other's place, goes, and loads the pages anew.
 */
export const serviceWorkerRemoval = `
addEventListener('install', () => skipWaiting())
addEventListener('activate', (event) => event.waitUntil(remove()))
const remove = async () => {
  const pages = await clients.matchAll({ type: 'window' })
  await registration.unregister()
  for (const page of pages) page.navigate(page.url)
}
`
