/*
 * Turns a scanned text into a typed result. The text is first read as a link, then handed to the
 * named handlers one after another, together with that link and the background. The first match
 * wins; if there is none, the link itself is the result, or else the plain text as unknown.
 */
import { PARSE_HANDLER_NAMES } from '@shared/constants/qrCodeHandlers'
import { type EQRCodeHandlerNames, EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KELVRA_APP_DEEP_LINK_NAME } from '@shared/links/deepLinks'
import { parseUrl } from '@shared/links/parseUrl'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { QRCodeMatch, QRCodeResult } from '@shared/types/qrCode'
import { animation } from './handlers/animation'
import {
  marketDetail,
  migrate,
  rewardCenter,
  sendProtection,
  updatePreview,
  urlAccount,
  vudadTransfer,
} from './handlers/appLinks'
import { bitcoin } from './handlers/bitcoin'
import { ethereum } from './handlers/ethereum'
import { lightningNetwork } from './handlers/lightningNetwork'
import { solana } from './handlers/solana'
import { sui } from './handlers/sui'
import { walletconnect } from './handlers/walletconnect'
import type { QRCodeContext, QRCodeHandler } from './QRCodeHandler'

/**
 * Keyed by the enum, so a name without a handler doesn't compile.
 */
export const PARSE_HANDLERS: Record<EQRCodeHandlerNames, QRCodeHandler> = {
  bitcoin,
  ethereum,
  solana,
  walletconnect,
  lightningNetwork,
  migrate,
  animation,
  urlAccount,
  marketDetail,
  rewardCenter,
  sendProtection,
  updatePreview,
  vudadTransfer,
  sui,
}

export type QRCodeParseOptions = Pick<QRCodeContext, 'bitcoinUrlScheme'> & {
  /** What to look for, in this order. */
  handlers?: readonly EQRCodeHandlerNames[]
  /** Belongs to an exchange with an air-gap wallet. */
  qrWalletScene?: boolean
}

/** As a link, whatever it leads to. */
function readLinks(text: string): Pick<QRCodeContext, 'urlResult' | 'deeplinkResult'> {
  const data = parseUrl(text)
  if (!data) return { urlResult: null, deeplinkResult: null }
  const isWebPage = /^https?$/.test(data.urlSchema)
  // A link of the app's own fills both results, with the same data.
  const isOwn = data.urlSchema === KELVRA_APP_DEEP_LINK_NAME
  return {
    urlResult: { type: isWebPage ? EQRCodeHandlerType.URL : EQRCodeHandlerType.UNKNOWN, data },
    deeplinkResult: isOwn ? { type: EQRCodeHandlerType.DEEPLINK, data } : null,
  }
}

async function findMatch(
  text: string,
  handlers: readonly EQRCodeHandlerNames[],
  context: QRCodeContext,
): Promise<QRCodeMatch> {
  // One at a time, since the order decides when two handlers would accept the same text. An empty
  // list tries none and goes straight to the link.
  for (const name of handlers) {
    try {
      const match = await PARSE_HANDLERS[name](text, context)
      if (match) return match
    } catch {
      // The text looked like one of this kind, but isn't.
    }
  }
  const { deeplinkResult, urlResult } = context
  // The app's own link comes first, as it would otherwise be reported as a URL of unknown type.
  return deeplinkResult ?? urlResult ?? { type: EQRCodeHandlerType.UNKNOWN, data: text }
}

/** Finds out what a scanned text is. */
export async function parseQRCode(
  text: string,
  {
    handlers = PARSE_HANDLER_NAMES.all,
    qrWalletScene = false,
    ...context
  }: QRCodeParseOptions & Pick<QRCodeContext, 'backgroundApi'>,
): Promise<QRCodeResult> {
  // The default list applies only when handlers is undefined. ServiceScanQRCode passes an empty
  // list if its caller names none.
  const match = await findMatch(text, handlers, { ...context, ...readLinks(text) })
  // Neither parts of an animated code nor anything from an air-gap exchange goes to the log.
  if (!qrWalletScene && match.type !== EQRCodeHandlerType.ANIMATION_CODE) {
    defaultLogger.scanQrCode.parseQrCode.parsedQrCode(match)
  }
  return { ...match, raw: text }
}
