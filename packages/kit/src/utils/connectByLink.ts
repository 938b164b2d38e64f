import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { tryWithToast } from './tryWithToast'

/** Meets the site that made the link. Its proposal opens a page of its own. */
export const connectByLink = (uri: string): Promise<boolean> =>
  tryWithToast(() => backgroundApiProxy.walletConnect.connectToDapp(uri))
