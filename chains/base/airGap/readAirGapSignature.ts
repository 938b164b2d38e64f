import { KelvraErrorAirGapInvalidQrCode } from '@shared/errors'

type Answer = { requestId?: string; signature: string }

/** Refuses the answer to another request, and whatever else was scanned. */
export function readAirGapSignature({ read, requestId }: { read: () => Answer; requestId: string }): string {
  const answer = tryToRead(read)
  if (answer?.requestId !== requestId) throw new KelvraErrorAirGapInvalidQrCode()
  return answer.signature
}

function tryToRead(read: () => Answer): Answer | undefined {
  try {
    return read()
  } catch {
    return undefined
  }
}
