/*
 * Takes each reply through a fixed order: its date feeds the shared clock check, its address
 * decides whether it is one of our own, and then it is either returned or turned into an error.
 * Replies of others are only logged. On our own, an HTML page always throws, and a code other than
 * 0 throws unless the caller asked to handle it. Such a caller gets the reply with `$requestId`
 * set and passes both to `handleServerError`, which builds its error with the same
 * `createServerError`.
 */
import { KelvraServerApiError } from '@shared/errors'
import { describeStatus } from '@shared/errors/describeStatus'
import { quoteNode } from '@shared/errors/quoteNode'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { appLocale } from '@shared/locale/appLocale'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { isEnableLogNetwork } from '@shared/logger/isEnableLogNetwork'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import type { AxiosResponse } from 'axios'
import { localSystemTime } from './localSystemTime'
import { HEADER_REQUEST_ID_KEY, checkRequestIsKelvraDomain } from './requestHeaders'

/** A proxy's or a firewall's own page has come in place of the answer. */
const createHtmlError = ({ status, requestId }: { status: number; requestId: string }) =>
  new KelvraServerApiError({
    autoToast: true,
    message: appLocale.intl.formatMessage({ id: ETranslations.global_server_error }),
    code: status,
    data: { code: status, message: 'Server returned HTML instead of JSON' },
    requestId,
  })

/** Turns the refusals of our own servers into errors. Replies of others pass as they are. */
export async function checkReply(response: AxiosResponse): Promise<AxiosResponse> {
  const { config, status, headers, data } = response
  // Without a date header the parse gives NaN, which fails the range check there, so the last
  // known clock status stays.
  localSystemTime.handleServerResponseDate({ headerDate: String(headers.date ?? '') })

  // If the check itself fails, the reply counts as foreign and passes through unchanged.
  const isOwn = await checkRequestIsKelvraDomain({ config }).catch(() => false)
  const envelope = readEnvelope(data)
  const requestId = String(config.headers.get(HEADER_REQUEST_ID_KEY) ?? '')
  if (!isOwn) {
    logReply({ response, envelope, requestId, isOwn })
    return response
  }

  // Throws even with `autoHandleError: false`, since a page holds no envelope to hand over. The
  // error's code is the HTTP status, so a page sent with 200 gives code 200.
  if (String(headers['content-type']).includes('text/html')) {
    response.data = null
    throw createHtmlError({ status, requestId })
  }
  // An empty body leaves the caller nothing to judge, so it throws here after all. Where text was
  // asked for, an empty one may be the real answer and passes.
  const isLeftToCaller = config.autoHandleError === false && (Boolean(data) || config.responseType === 'text')
  // A body without a numeric code reads as undefined, which is not 0 either, so it counts as a
  // failure.
  if (envelope.code !== 0 && !isLeftToCaller) {
    const requestUrl: string = response.request?.responseURL || config.baseURL || config.url || ''
    throw createServerError({ envelope: { ...envelope, requestUrl }, requestId })
  }
  logReply({ response, envelope, requestId, isOwn })
  response.$requestId = requestId
  return response
}

/** In the user's language, where the server only passes on what went wrong behind it. */
function describeFailure({ code = 0, message }: Partial<ServerApiEnvelope>): string | undefined {
  const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })
  if (code === 429 || (code >= 502 && code <= 504)) return translate(describeStatus(code))
  // With code -32603 or 500 the message is taken as a node's and quoted in a translated text; with
  // code -1 it is returned as it came.
  const isOfNode = code === 500 || code <= -32_000
  if (!isOfNode || !message) return message
  const { key, info } = quoteNode(message)
  return appLocale.intl.formatMessage({ id: key }, info)
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** What there is of an envelope in a reply's body. */
function readEnvelope(body: unknown): Partial<ServerApiEnvelope> {
  const fields = readFields(body)
  // The spread has to come first, so that the checked fields replace the raw ones: a code of "0"
  // ends up undefined, not as text.
  return {
    ...fields,
    code: typeof fields.code === 'number' ? fields.code : undefined,
    message: textOf(fields.message),
    translatedMessage: textOf(fields.translatedMessage),
    disableAutoToast: fields.disableAutoToast === true,
  }
}

const unknownFailure = { message: 'KelvraServer Unknown Error', key: ETranslations.global_server_error }

/** From a failing envelope; a broken reply may lack some of it. */
export function createServerError({
  envelope,
  requestId,
}: {
  envelope: Partial<ServerApiEnvelope> & { requestUrl?: string }
  requestId: string | undefined
}): KelvraServerApiError {
  const { code, message, translatedMessage, disableAutoToast } = envelope
  // `||` also skips empty texts. When nothing is left, `unknownFailure` supplies both message and
  // translation key.
  const text = translatedMessage || describeFailure(envelope)
  return new KelvraServerApiError({
    autoToast: Boolean(message) && !disableAutoToast,
    disableFallbackMessage: true,
    ...(text ? { message: text } : unknownFailure),
    code,
    data: envelope,
    requestId,
  })
}

/** For answers read with `autoHandleError: false`: throws what the request layer would have thrown. */
export function handleServerError({
  requestId,
  ...envelope
}: ServerApiEnvelope & { requestId: string | undefined }): void {
  // Returns quietly on code 0, so a caller can go on to use the data right after this call.
  if (envelope.code !== 0) throw createServerError({ envelope, requestId })
}

/**
 * Refusals that `checkReply` throws never get here; those left to the caller do, with their
 * message.
 */
function logReply({
  response,
  envelope,
  requestId,
  isOwn,
}: {
  response: AxiosResponse
  envelope: Partial<ServerApiEnvelope>
  requestId: string
  isOwn: boolean
}): void {
  const { config, status } = response
  if (!isEnableLogNetwork(config.url)) return
  const { code, message = '' } = envelope
  defaultLogger.app.network.end({
    requestType: 'axios',
    method: config.method,
    path: config.url,
    statusCode: status,
    requestId,
    responseCode: code,
    ...(isOwn && { responseErrorMessage: code === 0 ? '' : message }),
  })
}
