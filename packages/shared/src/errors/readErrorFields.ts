import { RequestError } from '@platform/ports/requests'
import { ETranslations } from '@shared/locale/ETranslations'
import { describeStatus } from './describeStatus'
import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import { en } from '../locale/en'
import type { PlainError } from './PlainError'

const classNames = new Set<unknown>(Object.values(EKelvraErrorClassNames))

const isText = (value: unknown) => typeof value === 'string'
const isFlag = (value: unknown) => typeof value === 'boolean'
const isTextOrNumber = (value: unknown) => typeof value === 'string' || typeof value === 'number'
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null
const isInfo = (value: unknown) => isRecord(value) && Object.values(value).every(isTextOrNumber)

/** Other libraries use some of these names for something else, so each value is checked. */
const fields: Record<keyof PlainError, (value: unknown) => boolean> = {
  name: isText,
  message: isText,
  stack: isText,
  className: (value) => classNames.has(value),
  key: (value) => isText(value) && value in en,
  info: isInfo,
  autoToast: isFlag,
  code: isTextOrNumber,
  data: (value) => value !== undefined,
  payload: isRecord,
  requestId: isText,
  reconnect: isFlag,
  $isHardwareError: isFlag,
  disableFallbackMessage: isFlag,
  showsMessage: isFlag,
  appendedMessage: isText,
}

/** What the platform and the HTTP client say of a failed request is of no use to users. */
function findRequestKey(error: Record<string, unknown>): ETranslations | undefined {
  const { isAxiosError, status, cause } = error
  const failure = isAxiosError === true ? cause : error
  if (failure instanceof RequestError) {
    if (failure.kind === 'tls') return ETranslations.global_untrusted_certificate
    if (failure.kind === 'network' || failure.kind === 'timeout') {
      return ETranslations.global_network_error_help_text
    }
  }
  return isAxiosError === true && typeof status === 'number' ? describeStatus(status) : undefined
}

/** The error family's fields of any caught value, as far as it has them. */
export function readErrorFields(error: unknown): Partial<PlainError> {
  if (!isRecord(error)) return isText(error) ? { message: error } : {}
  const found = Object.entries(fields).filter(([name, isValid]) => isValid(error[name]))
  const key = findRequestKey(error)
  return {
    ...(key && { key }),
    ...Object.fromEntries(found.map(([name]) => [name, error[name]])),
  }
}
