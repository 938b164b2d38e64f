import { notificationScope, notificationWorkerPath } from '@platform/ports/hostProtocol'

/**
 * Every service worker at this address gets this script. The app's own shows notifications and hands taps on them to
 * the page; it answers no requests, so that the page always is the host's. Any other one was left by who answered here
 * while the host was away, and would go on reading and changing the page. The browser asks for its script again at
 * each visit: this one takes its place, goes, and loads the pages anew.
 */
export const serviceWorker = `
const isOwn =
  registration.scope === location.origin + '${notificationScope}' && location.pathname === '${notificationWorkerPath}'

addEventListener('install', () => skipWaiting())
addEventListener('activate', (event) => isOwn || event.waitUntil(remove()))
const remove = async () => {
  const pages = await clients.matchAll({ type: 'window' })
  await registration.unregister()
  for (const page of pages) page.navigate(page.url)
}

const tell = async ({ kind, notification }) => {
  const event = { kind, id: notification.tag, data: notification.data }
  const pages = await clients.matchAll({ type: 'window', includeUncontrolled: true })
  // The one that was in front last is the first.
  const [page] = pages
  if (kind === 'tapped') {
    if (page) await page.focus().catch(() => undefined)
    else pages.push(await clients.openWindow('/'))
  }
  for (const open of pages) if (open) open.postMessage(event)
}
addEventListener('notificationclick', (event) => {
  event.waitUntil(tell({ kind: 'tapped', notification: event.notification }))
})
addEventListener('notificationclose', (event) => {
  event.waitUntil(tell({ kind: 'closed', notification: event.notification }))
})
`
