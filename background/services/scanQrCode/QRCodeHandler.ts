import type { EQRCodeHandlerType } from '@shared/enums/qrCode'
import type { ParsedUrl } from '@shared/links/parseUrl'
import type { QRCodeMatch } from '@shared/types/qrCode'
import type { BackgroundApi } from '../../api/BackgroundApi'

export type QRCodeContext = {
  backgroundApi: BackgroundApi
  /** The text as a link, where it is one. */
  urlResult: { type: EQRCodeHandlerType.URL | EQRCodeHandlerType.UNKNOWN; data: ParsedUrl } | null
  /** The text as a link of the app's own. */
  deeplinkResult: { type: EQRCodeHandlerType.DEEPLINK; data: ParsedUrl } | null
  /** "bitcoin", unless another chain's payment codes are meant. */
  bitcoinUrlScheme?: string
}

/** Recognises one kind of text. Nothing for all others; a failure counts as that, too. */
export type QRCodeHandler = (text: string, context: QRCodeContext) => Promise<QRCodeMatch | null>
