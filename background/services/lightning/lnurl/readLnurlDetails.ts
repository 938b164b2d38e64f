/*
 * Turns the raw answer of an LNURL service into typed details, by its tag. The fields come from
 * outside, so each is checked for its type: bounds, callback and tag must be right or it throws,
 * while the other fields fall back to a default or to undefined.
 */
import { KelvraLocalError } from '@shared/errors'
import type { LnurlDetails } from '@shared/types/lnurlDetails'

type Answer = Record<string, unknown>

const readText = (answer: Answer, name: string): string | undefined => {
  const value = answer[name]
  return typeof value === 'string' ? value : undefined
}

/** In millisatoshis. Without a whole satoshi between them, there is no amount to choose. */
function readBounds(answer: Answer, names: [min: string, max: string]): [min: number, max: number] {
  const [min, max] = names.map((name) => answer[name])
  const isRange = typeof min === 'number' && typeof max === 'number' && min >= 0
  // Rounds inwards to whole sats: 1,500 to 2,500 gives 2 and 2 and passes, 1,100 to 1,900 gives 2
  // and 1 and fails. The 1 rules out a range such as 0 to 999, which holds only zero sats.
  if (isRange && Math.floor(max / 1000) >= Math.max(1, Math.ceil(min / 1000))) return [min, max]
  throw new KelvraLocalError(`LNURL: ${names.join(' and ')} leave no amount`)
}

function readCallback(answer: Answer): string {
  // A callback that is no text and one without https end in the same error.
  const callback = readText(answer, 'callback') ?? ''
  if (callback.startsWith('https://')) return callback
  throw new KelvraLocalError('LNURL: the callback is missing')
}

/** The answer of the service behind an LNURL. */
export function readLnurlDetails({ url, answer }: { url: string; answer: Answer }): LnurlDetails {
  const { tag } = answer
  if (tag === 'payRequest') {
    const { commentAllowed } = answer
    const [minSendable, maxSendable] = readBounds(answer, ['minSendable', 'maxSendable'])
    return {
      tag,
      url,
      callback: readCallback(answer),
      metadata: readText(answer, 'metadata') ?? '',
      minSendable,
      maxSendable,
      commentAllowed: typeof commentAllowed === 'number' ? commentAllowed : 0,
    }
  }
  if (tag === 'withdrawRequest') {
    const [minWithdrawable, maxWithdrawable] = readBounds(answer, ['minWithdrawable', 'maxWithdrawable'])
    return {
      tag,
      url,
      callback: readCallback(answer),
      k1: readText(answer, 'k1'),
      defaultDescription: readText(answer, 'defaultDescription'),
      minWithdrawable,
      maxWithdrawable,
    }
  }
  throw new KelvraLocalError('Unsupported LNURL tag')
}
