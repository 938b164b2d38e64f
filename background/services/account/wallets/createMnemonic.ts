import { encodeSensitiveTextAsync, generateMnemonic } from '@background/secret'
import type { EncodedSensitiveText } from '@background/secret'

/** The phrase of a wallet that is yet to be made. */
export const createMnemonic = (): Promise<EncodedSensitiveText> =>
  encodeSensitiveTextAsync({ text: generateMnemonic() })
