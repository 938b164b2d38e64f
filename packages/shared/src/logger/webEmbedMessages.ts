import { appSingletons } from '@shared/singletons/appSingletons'

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    /** Set by a page that runs inside one of the app's web views. */
    $webViewBridge?: { postMessage(text: string): void }
  }
}

/** What the hidden web-embed page reports to the app that shows it. */
export enum EWebEmbedPostMessageType {
  TrackEvent = 'trackEvent',
  CaptureException = 'captureException',
}

/** Reaches the app around the web view; elsewhere there is nobody to tell. */
export function postMessage(message: { type: EWebEmbedPostMessageType } & Record<string, unknown>): void {
  appSingletons.$webViewBridge?.postMessage(JSON.stringify(message))
}
