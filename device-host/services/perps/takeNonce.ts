import { Refusal } from './readMessage'

const day = 86_400_000
const keptNonces = 100

/** Each counts once. Of a signer the highest are kept, and what is lower than all of them is too old. */
export function takeNonce(
  { nonces, now }: { nonces: Map<string, number[]>; now: number },
  signer: string,
  nonce: number,
): void {
  const taken = nonces.get(signer) ?? []
  const isOld = taken.length >= keptNonces && nonce < Math.min(...taken)
  if (isOld || taken.includes(nonce) || nonce < now - 2 * day || nonce > now + day) {
    throw new Refusal(`Invalid nonce: ${nonce}`)
  }
  nonces.set(signer, [...taken, nonce].toSorted((a, b) => b - a).slice(0, keptNonces))
}
