import { EDecodedTxStatus } from '@shared/enums/decodedTx'

const { Dropped, Failed, Removed } = EDecodedTxStatus

/** Nothing of what it was to move has moved. */
export const hasFailed = (status?: EDecodedTxStatus): boolean =>
  status === Failed || status === Dropped || status === Removed
