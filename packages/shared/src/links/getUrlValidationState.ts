import { PROTOCOLS_SUPPORTED_TO_OPEN, VALID_DEEP_LINK } from './deepLinks'
import { EValidateUrlEnum } from './EValidateUrlEnum'
import { safeParseURL } from './safeParseURL'

/** Whether the app's browser may load an address, and if not, why. */
export function getUrlValidationState(url: string): EValidateUrlEnum {
  const parsed = safeParseURL(url)
  if (!parsed) return EValidateUrlEnum.InvalidUrl
  if (VALID_DEEP_LINK.includes(parsed.protocol)) return EValidateUrlEnum.ValidDeeplink
  // What comes from this machine passes nobody who could change it.
  const isOwnMachine = parsed.protocol === 'http:' && parsed.hostname === '127.0.0.1'
  if (!isOwnMachine && !PROTOCOLS_SUPPORTED_TO_OPEN.includes(parsed.protocol)) {
    return EValidateUrlEnum.NotSupportProtocol
  }
  // The parser writes every name with foreign characters in this form, however it was typed.
  const isPunycode = parsed.hostname.split('.').some((label) => label.startsWith('xn--'))
  return isPunycode ? EValidateUrlEnum.InvalidPunycode : EValidateUrlEnum.Valid
}
