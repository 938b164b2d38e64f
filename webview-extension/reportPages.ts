/*
 * Turns two browser events into messages for the wallet, each under the name findName gives the
 * frame.
 */
import type { Concern, Tab } from './Concern'

/** Tells which documents the wallet's frames show, and which windows sites want to open. */
export const reportPages = ({ findName, tell }: Tab): Concern => ({
  hear: async ({ session, method, params }) => {
    const { frameId, parent } = session
    if (!frameId || !parent) return
    // Passes only a site's own outermost frame; navigations of frames nested inside it go untold.
    if (method === 'Page.frameNavigated' && !parent.parent && params.frame.id === frameId) {
      const { url, urlFragment = '', unreachableUrl } = params.frame
      const frame = await findName(frameId)
      if (frame && !unreachableUrl) tell({ frame, kind: 'shown', url: url + urlFragment })
    }
    if (method === 'Page.windowOpen' && params.userGesture) {
      // Climbs to the session directly below the wallet's page, so a nested frame's window is told
      // under its site's name.
      let outermost = session
      while (outermost.parent?.parent) outermost = outermost.parent
      const frame = outermost.frameId && (await findName(outermost.frameId))
      if (frame) tell({ frame, kind: 'opensWindow', url: params.url })
    }
  },
})
