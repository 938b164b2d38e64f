import { KelvraServerApiError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AxiosResponse } from 'axios'
import { checkRequestIsKelvraDomain } from './checkRequestIsKelvraDomain'
import { createServerError } from './createServerError'
import { HEADER_REQUEST_ID_KEY } from './getRequestHeaders'
import { localSystemTime } from './localSystemTime'
import { logReply } from './logReply'
import { readEnvelope } from './readEnvelope'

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
  localSystemTime.handleServerResponseDate({ headerDate: String(headers.date ?? '') })

  const isOwn = await checkRequestIsKelvraDomain({ config }).catch(() => false)
  const envelope = readEnvelope(data)
  const requestId = String(config.headers.get(HEADER_REQUEST_ID_KEY) ?? '')
  if (!isOwn) {
    logReply({ response, envelope, requestId, isOwn })
    return response
  }

  if (String(headers['content-type']).includes('text/html')) {
    response.data = null
    throw createHtmlError({ status, requestId })
  }
  const isLeftToCaller = config.autoHandleError === false && Boolean(data)
  if (envelope.code !== 0 && !isLeftToCaller) {
    const requestUrl: string = response.request?.responseURL || config.baseURL || config.url || ''
    throw createServerError({ envelope: { ...envelope, requestUrl }, requestId })
  }
  logReply({ response, envelope, requestId, isOwn })
  response.$requestId = requestId
  return response
}
