export type PendingDiscoveryUrl = { url: string; title?: string }

let pending: PendingDiscoveryUrl | null = null

/** For the browser to open as soon as the user sees it. */
export function setPendingDiscoveryUrl(url: string, title?: string): void {
  pending = { url, title }
}

/** Hands it over once. */
export function getPendingDiscoveryUrl(): PendingDiscoveryUrl | null {
  const taken = pending
  pending = null
  return taken
}
