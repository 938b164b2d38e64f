export type PendingDiscoveryUrl = { url: string; title?: string }

let pending: PendingDiscoveryUrl | null = null
const listeners = new Set<() => void>()

function change(next: PendingDiscoveryUrl | null): void {
  pending = next
  for (const listener of listeners) listener()
}

/** For the browser to open as soon as the user sees it. */
export const setPendingDiscoveryUrl = (url: string, title?: string): void => change({ url, title })

/** Hands it over once. */
export function getPendingDiscoveryUrl(): PendingDiscoveryUrl | null {
  const taken = pending
  if (taken) change(null)
  return taken
}

/** The browser may be in front already. */
export const pendingDiscoveryUrls = {
  isThere: (): boolean => pending !== null,
  subscribe: (listener: () => void): (() => void) => {
    listeners.add(listener)
    return () => listeners.delete(listener)
  },
}
