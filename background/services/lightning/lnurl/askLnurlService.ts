/*
 * Sends one request to an LNURL service and returns the JSON object it answers with. Whatever goes
 * wrong on the way ends in a KelvraError that names the host.
 */
import { replyText } from '@platform/ports/replyText'
import { KelvraError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { askStranger } from '@shared/request/askStranger'
import { cleanQuote } from '@shared/tokens/cleanTokenText'

const timeoutMs = getTimeDurationMs({ seconds: 20 })

export const createLnurlFailure = ({ hostname }: URL): KelvraError =>
  new KelvraError({
    message: appLocale.intl.formatMessage({ id: ETranslations.lnurl_no_answer }, { host: hostname }),
  })

/** Asks the service behind an LNURL. A refusal rejects with the service's own words. */
export async function askLnurlService({
  url: address,
  params = {},
}: {
  url: string
  params?: Record<string, string | undefined>
}): Promise<Record<string, unknown>> {
  const url = new URL(address)
  for (const [name, value] of Object.entries(params)) {
    // Other parameters already in the address stay, and one of the same name is replaced. Skipping
    // undefined keeps the word "undefined" out of the query.
    if (value !== undefined) url.searchParams.set(name, value)
  }
  const reply = await askStranger({ url, timeoutMs }).catch(() => {
    throw createLnurlFailure(url)
  })
  const answer = readJson(replyText(reply))
  // Checked before the HTTP status, so that a refusal sent with an error status still gives its
  // reason.
  if (answer?.status === 'ERROR') {
    const reason = typeof answer.reason === 'string' ? cleanQuote(answer.reason) : ''
    throw reason ? new KelvraError({ message: `${url.hostname}: “${reason}”` }) : createLnurlFailure(url)
  }
  if (!answer || reply.status >= 300) throw createLnurlFailure(url)
  return answer
}

/**
 * Text that is no JSON and JSON that is no plain object both count as no answer.
 */
function readJson(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return isPlainObject(value) ? value : undefined
  } catch {
    return undefined
  }
}
