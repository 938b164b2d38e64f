import { UnreadableAnswerError } from '@shared/errors'

/** `decimals()` of ERC-20: asks a contract that works as on EVM chains how many its token has. */
export const DECIMALS_CALL = '0x313ce567'

/** The one number that a contract answers. An empty answer comes from one that has no such function. */
export function readWord(answer: unknown): number {
  if (typeof answer === 'string' && /^0x[0-9a-f]{64}$/i.test(answer)) return Number(answer)
  throw new UnreadableAnswerError('The contract gave no readable answer')
}
