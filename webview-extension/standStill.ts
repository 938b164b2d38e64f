import type { Concern, Tab } from './Concern'
import type { Session } from './sessions'

/** A frame that takes longer has to be taken out of the page. */
const patienceMs = 1000

const ignore = () => undefined

/** The frame of the wallet's page around it. */
const outermost = (session: Session): Session =>
  session.parent?.parent ? outermost(session.parent) : session

/**
 * Stops all sites, with the frames inside them: any of them could take the keyboard from the wallet, also from beneath
 * its lock page.
 */
export const standStill = ({ listSessions, hasStrangers, findName }: Tab): Concern => {
  const pauses = new Map<Session, () => void>()
  let isStanding = false
  let turn = 0

  /** Of the site around it. The wallet's page has frames without names, which hold its own code and go on. */
  const findSite = (session: Session) => findName(outermost(session).frameId ?? '')

  const listSites = async () => {
    const frames = listSessions().filter(({ parent }) => parent)
    const names = await Promise.all(frames.map(findSite))
    return frames.filter((_frame, index) => names[index])
  }

  const runScript = async (session: Session) => {
    await session.send('Runtime.evaluate', { expression: 'debugger' })
    const { frameId = '' } = session
    const { executionContextId: contextId } = await session.send('Page.createIsolatedWorld', { frameId })
    const expression = `matchMedia('(scripting: none)').matches`
    const { result } = await session.send('Runtime.evaluate', { expression, contextId })
    if (result.value !== false) throw new Error('The frame runs no scripts')
  }

  /**
   * Only a running script can be stopped, and with it all of its process. So each frame is given one: that stops, or is
   * carried out if its process stands already. A frame that may not run any fails here.
   */
  const stop = async (session: Session): Promise<void> => {
    const paused = new Promise<void>((resolve) => pauses.set(session, resolve))
    session.send('Debugger.enable').catch(ignore)
    session.send('Debugger.pause').catch(ignore)
    try {
      await Promise.race([paused, runScript(session)])
    } finally {
      pauses.delete(session)
    }
  }

  /** The frames that didn't stop. */
  const stopAll = async (): Promise<Session[]> => {
    const ownTurn = ++turn
    isStanding = true
    const late = new Set<Session>()
    const timeIsOver = new Promise<void>((resolve) => setTimeout(resolve, patienceMs))
    const stopInTime = async (session: Session) => {
      const hasStopped = await Promise.race([
        stop(session).then(
          () => true,
          () => false,
        ),
        timeIsOver,
      ])
      if (!hasStopped) late.add(session)
    }
    // Who still ran may have led on a frame that stood already, and its next page runs. Nobody can during the second.
    for (const _round of [1, 2]) {
      const sites = await listSites()
      if (turn !== ownTurn) return []
      await Promise.all(sites.filter((session) => !late.has(session)).map(stopInTime))
    }
    return listSessions().filter((session) => late.has(session))
  }

  return {
    prepare: (session) => {
      if (!isStanding || !session.parent) return
      const stopped = stop(session).catch(ignore)
      const letOwnCodeGo = async () => {
        if (await findSite(session)) return
        await stopped
        await session.send('Debugger.disable')
      }
      letOwnCodeGo().catch(ignore)
    },
    hear: ({ method, session }) => {
      if (method === 'Debugger.paused') pauses.get(session)?.()
    },
    commands: {
      standStill: async () => {
        // If this fails, the wallet takes all sites out, and opens them anew later.
        if (hasStrangers()) throw new Error('Some frames can’t be told from the wallet’s own')
        // A site can go where extensions may not: until it is out, no command reaches the tab, and no site loads.
        await listSessions()[0]?.send('Page.getFrameTree')
        const names = await Promise.all((await stopAll()).map(findSite))
        return names.filter((name) => name !== undefined)
      },
      // Many sites have a `debugger` in their code, which would stop them from then on.
      goOn: async () => {
        turn++
        isStanding = false
        const sites = listSessions().filter((session) => session.parent)
        const told = sites.map((session) => session.send('Debugger.disable').catch(ignore))
        // A frame that is taken out just now may never answer, and the others' messages wait for this.
        await Promise.race([Promise.all(told), new Promise((resolve) => setTimeout(resolve, patienceMs))])
      },
    },
  }
}
