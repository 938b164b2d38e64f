import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import type { Reply } from '@platform/ports/requests'
import { KelvraError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { isIPv4, isPublicAddress } from './isPublicAddress'

const timeoutMs = getTimeDurationMs({ seconds: 20 })
const maxRedirects = 3

const createFailure = ({ hostname }: URL) =>
  new KelvraError({
    message: appLocale.intl.formatMessage({ id: ETranslations.lnurl_no_answer }, { host: hostname }),
  })

/**
 * A stranger chose the address: without these checks it could make the wallet press buttons on the user's own router.
 * The connection goes to the very address that was checked.
 */
async function sendOutside(url: URL): Promise<Reply> {
  if (url.protocol !== 'https:') throw createFailure(url)
  const { addresses } = await platform.requests.lookup({ hostname: url.hostname, timeoutMs })
  const ip = addresses.find(isIPv4) ?? addresses[0]
  if (!ip || !addresses.every(isPublicAddress)) throw createFailure(url)
  return platform.requests.send({ url: url.href, ip, headers: { accept: 'application/json' }, timeoutMs })
}

async function follow(start: URL): Promise<Reply> {
  let url = start
  for (let left = maxRedirects; ; left -= 1) {
    const reply = await sendOutside(url)
    const { location } = reply.headers
    if (reply.status < 300 || reply.status > 399 || !location || left === 0) return reply
    url = new URL(location, url)
  }
}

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
    if (value !== undefined) url.searchParams.set(name, value)
  }
  const reply = await follow(url).catch((error: unknown) => {
    throw error instanceof KelvraError ? error : createFailure(url)
  })
  const answer = readJson(replyText(reply))
  if (answer?.status === 'ERROR') {
    const reason = typeof answer.reason === 'string' ? answer.reason.slice(0, 200) : ''
    throw reason ? new KelvraError({ message: `${url.hostname}: ${reason}` }) : createFailure(url)
  }
  if (!answer || reply.status >= 300) throw createFailure(url)
  return answer
}

function readJson(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return isPlainObject(value) ? value : undefined
  } catch {
    return undefined
  }
}
