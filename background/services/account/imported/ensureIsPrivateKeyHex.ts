import { KelvraLocalError } from '@shared/errors'

/** Before libraries get it: in their errors they quote what isn't hex. */
export function ensureIsPrivateKeyHex(text: string): void {
  if (!/^(0x)?([0-9a-f]{2})+$/i.test(text)) throw new KelvraLocalError('Invalid private key')
}
