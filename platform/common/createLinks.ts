/*
 * Sorts links by what openableLink makes of them: outside ones go to the given function, the app's
 * own to its subscribers, and others are refused.
 */
import type { Links } from '../ports/links'
import { NotAvailable } from '../ports/NotAvailable'
import { createListeners } from './createListeners'
import { openableLink } from './openableLink'

export function createLinks({ openOutside }: { openOutside: (url: string) => void }): Links {
  const receivers = createListeners<string>()
  return {
    subscribe: receivers.subscribe,
    canOpen: async (url) => {
      const link = openableLink(url)
      // An own link needs a receiver, so the answer can change as subscribers come and go. It
      // agrees with what open does.
      return link?.kind === 'outside' || (link?.kind === 'own' && !receivers.isEmpty())
    },
    open: async (url) => {
      const link = openableLink(url)
      if (!link) throw new NotAvailable({ facility: 'link', reason: 'links of this kind are not opened' })
      if (link.kind === 'outside') return openOutside(link.url)
      if (receivers.isEmpty())
        throw new NotAvailable({ facility: 'link', reason: 'the app is not ready for it' })
      receivers.emit(link.url)
    },
    openSettings: async () => {
      throw new NotAvailable({ facility: 'system settings' })
    },
  }
}
