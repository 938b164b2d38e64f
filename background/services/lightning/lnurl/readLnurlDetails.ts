import { KelvraLocalError } from '@shared/errors'
import type { LnurlDetails } from '@shared/types/lnurlDetails'

type Answer = Record<string, unknown>

const readText = (answer: Answer, name: string): string | undefined => {
  const value = answer[name]
  return typeof value === 'string' ? value : undefined
}

/** In millisatoshis. A bound that can't be read is none that can be kept. */
function readAmount(answer: Answer, name: string): number {
  const value = answer[name]
  if (typeof value === 'number' && value >= 0) return value
  throw new KelvraLocalError(`LNURL: ${name} is missing`)
}

function readCallback(answer: Answer): string {
  const callback = readText(answer, 'callback') ?? ''
  if (callback.startsWith('https://')) return callback
  throw new KelvraLocalError('LNURL: the callback is missing')
}

/** The answer of the service behind an LNURL. */
export function readLnurlDetails({ url, answer }: { url: string; answer: Answer }): LnurlDetails {
  const { tag } = answer
  if (tag === 'payRequest') {
    const { commentAllowed } = answer
    return {
      tag,
      url,
      callback: readCallback(answer),
      metadata: readText(answer, 'metadata') ?? '',
      minSendable: readAmount(answer, 'minSendable'),
      maxSendable: readAmount(answer, 'maxSendable'),
      commentAllowed: typeof commentAllowed === 'number' ? commentAllowed : 0,
    }
  }
  if (tag === 'withdrawRequest') {
    return {
      tag,
      url,
      callback: readCallback(answer),
      k1: readText(answer, 'k1'),
      defaultDescription: readText(answer, 'defaultDescription'),
      minWithdrawable: readAmount(answer, 'minWithdrawable'),
      maxWithdrawable: readAmount(answer, 'maxWithdrawable'),
    }
  }
  throw new KelvraLocalError('Unsupported LNURL tag')
}
