/**
 * Turns whatever a failed request threw into a sentence for the visitor. It follows the chain of
 * causes inwards and takes the innermost numeric code; if that has no entry here, it quotes the
 * innermost text.
 */
const meanings: Record<number, string> = {
  4001: 'You declined, so nothing happened.',
  4008: 'Your wallet didn’t answer in time.',
  4100: 'Your wallet no longer shares this account. Connect it again.',
  4200: 'Your wallet doesn’t offer this.',
  4900: 'Your wallet is disconnected.',
  4902: 'Your wallet doesn’t know this network.',
  [-32002]: 'Your wallet still waits for your answer to an earlier request.',
  [-32003]: 'Your wallet turned the payment down.',
}

/** The library wraps what the wallet said, more than once. */
function* unwrap(error: unknown): Generator<{ code?: unknown; message?: unknown; details?: unknown }> {
  // Ends at the first cause that isn't an object, or is null. A thrown string yields nothing at
  // all and is quoted as it is.
  for (let inner = error; typeof inner === 'object' && inner; inner = 'cause' in inner ? inner.cause : null) {
    yield inner
  }
}

const readCode = (error: unknown): number | undefined =>
  [...unwrap(error)].map(({ code }) => code).findLast((code) => typeof code === 'number')

/** In plain words. */
export function describeFailure(error: unknown): string {
  const meaning = meanings[readCode(error) ?? 0]
  if (meaning) return meaning
  // Details come after the message of the same error, so they win where both are there.
  const said = [...unwrap(error)]
    .flatMap(({ details, message }) => [message, details])
    .findLast((text) => typeof text === 'string' && text)
  return `Your wallet answered: “${String(said ?? error)}”`
}
