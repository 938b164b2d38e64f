/// <reference types="chrome" />
import type { Protocol } from './debuggingProtocol'

type Commands = Protocol.CommandParameters
type Answers = Protocol.CommandReturnValues

/** The wallet's page, or a frame of another site with whatever in it runs in the same process. */
export type Session = {
  /** None for the wallet's page. */
  id?: string
  /** Its outermost frame; none for the wallet's page. */
  frameId?: string
  /** What was there when this began; none for the wallet's page. */
  firstUrl?: string
  /** The one around it. */
  parent?: Session
  send: <Name extends keyof Commands>(method: Name, params?: Commands[Name]) => Promise<Answers[Name]>
}

export type SessionEvent = {
  [Name in keyof Protocol.Events]: { session: Session; method: Name; params: Protocol.Events[Name] }
}[keyof Protocol.Events]

/** The wallet's tab, with a session for each frame that has a process of its own. */
type DebuggedTab = {
  /** The wallet's page comes first, a frame after the one around it. */
  listSessions: () => Session[]
  detach: () => void
}

/**
 * Attaches to a tab, and to each frame that comes into it. `prepare` is called before the first script of a frame runs.
 * What it sends is carried out by then, in its order; it need not wait for the answers.
 */
export const debugTab = async ({
  tabId,
  prepare,
  onEvent,
  onDetached,
}: {
  tabId: number
  prepare: (session: Session) => void
  onEvent: (event: SessionEvent) => void
  onDetached: () => void
}): Promise<DebuggedTab> => {
  const sessions = new Map<string | undefined, Session>()

  const open = ({ id, ...place }: Omit<Session, 'send'>) => {
    const target = { tabId, ...(id && { sessionId: id }) }
    const session: Session = {
      id,
      ...place,
      send: async (method, params) => {
        const answer = await chrome.debugger.sendCommand(target, method, { ...params })
        return answer as Answers[typeof method]
      },
    }
    sessions.set(id, session)
    // Any of these fails if the frame is gone already.
    const ignore = () => undefined
    session
      .send('Target.setAutoAttach', {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        // The wallet's own workers are nobody's concern.
        filter: [{ type: 'iframe' }],
      })
      .catch(ignore)
    prepare(session)
    if (id) session.send('Runtime.runIfWaitingForDebugger').catch(ignore)
  }

  const hear = (source: chrome.debugger.DebuggerSession, method: string, params?: object) => {
    const session = source.tabId === tabId && sessions.get(source.sessionId)
    if (!session) return
    const event = { session, method, params } as SessionEvent
    if (event.method === 'Target.attachedToTarget') {
      const { sessionId, targetInfo } = event.params
      open({ id: sessionId, frameId: targetInfo.targetId, firstUrl: targetInfo.url, parent: session })
    }
    if (event.method === 'Target.detachedFromTarget') sessions.delete(event.params.sessionId)
    onEvent(event)
  }
  const end = () => {
    chrome.debugger.onEvent.removeListener(hear)
    chrome.debugger.onDetach.removeListener(hearEnd)
    sessions.clear()
  }
  const hearEnd = (source: chrome.debugger.Debuggee) => {
    if (source.tabId !== tabId) return
    end()
    onDetached()
  }

  await chrome.debugger.attach({ tabId }, '1.3')
  chrome.debugger.onEvent.addListener(hear)
  chrome.debugger.onDetach.addListener(hearEnd)
  open({})
  return {
    listSessions: () => [...sessions.values()],
    detach: () => {
      end()
      chrome.debugger.detach({ tabId }).catch(() => undefined)
    },
  }
}
