/** Follows from the key in the extension's manifest. */
export const webViewExtensionId = 'ikpennihfodmabfjngcgopoejmnbnghd'

/** A part of the wallet's window, in CSS pixels. */
type WindowArea = { x: number; y: number; width: number; height: number }

/**
 * All that the wallet's page may ask of the extension, which could read and change the whole wallet: so none of it
 * carries code. What is `void` is left out.
 */
export type WebViewCommands = {
  /** A picture of what is shown there, as a `data:` address. */
  capture: { argument: WindowArea; result: string }
  /** Stops all sites with the frames inside them. Gives the names of the frames that didn't stop within a second. */
  standStill: { argument: void; result: string[] }
  goOn: { argument: void; result: void }
  /** Brings one of the extension's own libraries into the page that a frame shows. */
  addLibrary: { argument: { frame: string; library: string }; result: void }
}

/** Why there is no page: it would be a file to keep. */
export const fileReason = 'File'

/** What the extension tells. `frame` is the name of the site's frame in the wallet's page. */
export type WebViewEvent = { frame: string } & (
  | { kind: 'shown'; url: string }
  /** The page wants to go there. It stays as it is. */
  | { kind: 'leaves'; url: string; isByUser: boolean }
  /** The user has just tapped in the page, which wants to go elsewhere. */
  | { kind: 'tapped' }
  | { kind: 'opensWindow'; url: string }
  | { kind: 'failed'; url: string; reason: string }
)

export type WebViewCall<Names extends keyof WebViewCommands = keyof WebViewCommands> = {
  [Name in Names]: { id: number; command: Name; argument: WebViewCommands[Name]['argument'] }
}[Names]
export type WebViewMessage =
  /** Sites may be opened from now on. */
  'ready' | { id: number; result: unknown } | { id: number; error: string } | { event: WebViewEvent }
