import { Script } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** The script of an output that pays nobody and writes a text into the chain. */
export const buildOpReturnScript = (text: string): Uint8Array =>
  Script.encode(['RETURN', bytesHelpers.utf8ToBytes(text)])
