import { readPastTime } from '@shared/helpers/readPastTime'
import type { DecodedTx } from '@shared/types/decodedTx'

/** When it happened or, until then, when it was signed. Nothing where nobody has told a time that can be right. */
export const readTxTime = ({ updatedAt, createdAt }: Pick<DecodedTx, 'updatedAt' | 'createdAt'>) =>
  readPastTime(updatedAt) ?? readPastTime(createdAt)
