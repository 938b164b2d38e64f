import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { formatPsbtHex, parsePsbt } from '../sdk/psbt'

/** The transaction of a PSBT that everybody has signed, as hex. Fails on any other. */
export const extractTransaction = (psbt: string): string =>
  bytesHelpers.bytesToHex(parsePsbt(formatPsbtHex(psbt)).extract())
