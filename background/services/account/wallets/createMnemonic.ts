import { encodeSensitiveTextAsync, generateMnemonic } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'

/** The phrase of a wallet that is yet to be made. */
export const createMnemonic = (): Promise<EncodedSensitiveText> =>
  encodeSensitiveTextAsync({ text: generateMnemonic() })
