import type { WebViewCommands, WebViewEvent } from '@platform/ports/webViewExtension'
import type { Session, SessionEvent } from './sessions'

/** What a concern may use of the wallet's tab. */
export type Tab = {
  walletOrigin: string
  /** The wallet's page comes first, a frame after the one around it. */
  listSessions: () => Session[]
  /** There are sites from before this connection. Their frames' names aren't known any more. */
  hasStrangers: () => boolean
  /** The name that the wallet gave to a frame of its own page, and none for frames within sites. */
  findName: (frameId: string) => Promise<string | undefined>
  tell: (event: WebViewEvent) => void
}

export type CommandHandlers = {
  [Name in keyof WebViewCommands]?: (
    argument: WebViewCommands[Name]['argument'],
  ) => Promise<WebViewCommands[Name]['result']>
}

/** One thing that the extension does with the wallet's tab. */
export type Concern = {
  /** Before the first script of a frame runs. Frames wait for what is sent here, not for its answers. */
  prepare?: (session: Session) => void
  hear?: (event: SessionEvent) => void
  commands?: CommandHandlers
}
