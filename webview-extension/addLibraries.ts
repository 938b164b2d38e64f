// The bundler gives the address of the built file.
/* oxlint-disable import/default */
import type { SiteLibraryName } from '@bridge/siteLibraries'
import alephiumUrl from '../packages/inpage/libraries/alephium?worker&url'
import aptosUrl from '../packages/inpage/libraries/aptos?worker&url'
import tronUrl from '../packages/inpage/libraries/tron?worker&url'
import type { Concern, Tab } from './Concern'

const urls: Record<SiteLibraryName, string> = {
  alephium: alephiumUrl,
  aptos: aptosUrl,
  tron: tronUrl,
}

/** Files of the extension, each of which hands itself over to the wallet's script in the page. */
export const addLibraries = ({ listSessions, findName }: Tab): Concern => ({
  commands: {
    addLibrary: async ({ frame, library }) => {
      if (!Object.hasOwn(urls, library)) throw new Error('There is no such library')
      const file = await fetch(urls[library as SiteLibraryName])
      const expression = await file.text()
      for (const { frameId, parent, send } of listSessions()) {
        const isSite = frameId && parent && !parent.parent && (await findName(frameId)) === frame
        if (isSite) await send('Runtime.evaluate', { expression })
      }
    },
  },
})
