import { web3Errors } from '@bridge/web3Errors'
import { replyText } from '@platform/ports/replyText'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { urlHelpers } from '@shared/links/urlHelpers'
import { askStranger } from '@shared/request/askStranger'

/** The numbers are those of TON Connect. */
const createMissing = () => web3Errors.provider.custom({ code: 2, message: 'App manifest not found' })
const createUnfit = () => web3Errors.provider.custom({ code: 3, message: 'App manifest content error' })

/** The same words whatever went wrong: they would tell the site what lies in the network around the user. */
async function load({ address, origin }: { address: string; origin: string }): Promise<string> {
  const timeoutMs = getTimeDurationMs({ seconds: 10 })
  const reply = await askStranger({ url: new URL(address), timeoutMs, ownOrigin: origin }).catch(
    () => undefined,
  )
  if (reply?.status !== 200) throw createMissing()
  return replyText(reply)
}

function parse(text: string): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(text)
    return readFields(value)
  } catch {
    return {}
  }
}

/** A site describes itself in a file, which has to be its own. */
export async function checkManifest({ wish, origin }: { wish: unknown; origin: string }): Promise<void> {
  const address = isPlainObject(wish) ? wish.manifestUrl : undefined
  if (typeof address !== 'string' || !urlHelpers.safeParseURL(address)) throw createMissing()
  const { name, url } = parse(await load({ address, origin }))
  const host = typeof url === 'string' ? urlHelpers.safeParseURL(url)?.host : undefined
  if (!name || !host || host !== urlHelpers.safeParseURL(origin)?.host) throw createUnfit()
}
