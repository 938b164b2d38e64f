import inpageScript from '../dist/inpage/inpage.js?raw'
import type { Concern } from './Concern'

/** Offers the wallet to each site, before its own code runs. */
export const addPageScript = (): Concern => ({
  prepare: (session) => {
    if (!session.parent) return
    session.send('Page.enable').catch(() => undefined)
    session.send('Page.addScriptToEvaluateOnNewDocument', { source: inpageScript }).catch(() => undefined)
  },
})
