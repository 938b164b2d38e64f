/*
 * Collects the URLs that `createLinks` would open outside in `opened`, in call order.
 */
import { createLinks } from '../common/createLinks'
import type { Links } from '../ports/links'

export function createMemoryLinks(): Links & { opened: string[] } {
  const opened: string[] = []
  return { ...createLinks({ openOutside: (url) => void opened.push(url) }), opened }
}
